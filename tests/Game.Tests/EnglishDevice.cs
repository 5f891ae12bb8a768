using System.Globalization;
using System.Runtime.CompilerServices;

namespace Orvane.Game.Tests;

/// <summary>The game takes its language from the device, and the tests expect English, wherever they are run.</summary>
static class EnglishDevice
{
    [ModuleInitializer]
    internal static void Set() => CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo("en");
}
