/*
 * Shows the arena and trophies found in CurrentPlayer, and opens the arena path on a click. Make
 * builds the sign together with the progress panel and returns both, because the page refreshes
 * them separately: RefreshArena sets the words here, and UpdateWidgets belongs to the panel. Until
 * the first refresh the words are empty.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The sign over the team: which arena the player is in, and their trophies. It leads to the road through the arenas.</summary>
public sealed class UIArenaLevelButton : Component
{
    public GoodsLabel arenaText = null!;
    public LocalizedLabel trophyText = null!;
    public UIButton infoButton = null!;

    LocalizedLabel title = null!;

    public void RefreshArena()
    {
        var (season, arena, trophies) = (CurrentPlayer.season, CurrentPlayer.arenaTier, CurrentPlayer.trophies);
        // With 450 trophies and the next arena at 600 this reads 450/600. In the last arena, or
        // with none known, the count stands alone. A season has to be there whenever an arena is.
        trophyText.Text = arena != null && season!.GetArenaTier(arena.tier + 1) is { } above ? $"{trophies:n0}/{above.trophies:n0}" : $"{trophies:n0}";
        if (arena == null)
            return;
        arenaText.Show(new(null, season!.GetArenaTierNumberName(arena.tier)));
        title.Term = arena.name;
    }

    public void OnInfoButtonClicked() => UIOverlayManager.instance?.OpenArenaPath();

    /// <summary>The progress panel hangs under its ribbon.</summary>
    internal static (UIArenaLevelButton, UIMainViewProgressPanel) Make(RectTransform place)
    {
        var sign = Build.Group(place, "ArenaSign").Fill().GameObject.AddComponent<UIArenaLevelButton>();
        sign.infoButton = sign.Pressable();
        sign.infoButton.onClick.Add(sign.OnInfoButtonClicked);
        var strip = Build.Panel(sign, Tone.Dark, 740, 220).Place(0, -40);
        sign.title = Build.Ribbon(sign, Tone.Purple, "", place.Size.X).Place(0, 40).GameObject.GetComponentInChildren<LocalizedLabel>(includeInactive: true)!;
        sign.arenaText = Build.Tag(sign, Tone.Blue, "").Place(0, 134);
        // At 128 high around -76 it spans -12 to -140, which keeps it inside the strip's 70 to
        // -150.
        var progress = UIMainViewProgressPanel.Make(Build.Group(sign, "Progress").SetSize(strip.Rect.Size.X, 128).Place(0, -76));
        sign.trophyText = Build.Title(progress.currMmrBar, "", Letters.Label, 360).Place(0, 1);
        return (sign, progress);
    }
}
