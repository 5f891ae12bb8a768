/*
 * Hands DialogsPage a callback that opens the level-up screen with 4, then lets the sample player
 * join.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

static class LevelUpPage
{
    [Scene("gallery/levelup"), Exhibit("Level up", "A new team level", "TeamXp", Tone.Gold)]
    static void Show()
    {
        DialogsPage.OpenOverArena("Level up", static () => UIOverlayManager.instance!.OpenLevelUpScreen(4));
        SamplePlayer.Join();
    }
}
