using Orvane.Engine;

namespace Orvane.UI.MetaUI;

/// <summary>The scene of the lobby. It is only the floor that the screens stand on: entering it opens <see cref="UIMainView"/>.</summary>
static class MainScene
{
    [Scene("main")]
    static void Make() { }
}
