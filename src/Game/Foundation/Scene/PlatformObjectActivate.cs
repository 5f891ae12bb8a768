using Orvane.Engine;

namespace Orvane.Util;

/// <summary>Is only switched on on the listed kinds of machine, named as in <see cref="Device.Platform"/>.</summary>
public sealed class PlatformObjectActivate : Component
{
    public List<string> activePlatforms = [];

    protected override void OnCreated() => Enabled = activePlatforms.Contains(Device.Platform);
}
