using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The scene of the lobby.</summary>
static class MainScene
{
    // Joins here: the lobby, in place of the bare ground.
    [Scene("main")]
    static void Make() => Build.Ground(GameObject.WithRect("Lobby").AddComponent<Canvas>());
}
