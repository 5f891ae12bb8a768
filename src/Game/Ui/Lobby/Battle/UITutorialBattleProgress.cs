/*
 * Shows the training battles as a bar under a picture; Make builds the stand switched off, so its
 * owner has to call Initialize with the numbers and also turn the object on.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>How many of the first lessons' battles have been fought.</summary>
public sealed class UITutorialBattleProgress : Component
{
    public UIFillBarMulti tutorialProgressBar = null!;

    /// <summary>
    /// The bar jumps to its place, so 2 of 5 stands there at once and does not run up from the old
    /// value.
    /// </summary>
    public void Initialize(int current, int max) => tutorialProgressBar.Show(current, max, instant: true);

    /// <summary>It stands like the chests beside the gold button.</summary>
    internal static UITutorialBattleProgress Make(RectTransform place)
    {
        var stand = Build.Group(place, "Training").SetSize(280, 340).Place(0, 10);
        stand.GameObject.SetActive(false);
        Build.Picture(stand, Look.Effect("Ground_Shadow"), 320, 100).FromBottom(148);
        Build.Icon(stand, Look.Thing("Nav_Battle"), 184).FromBottom(236);
        Build.Title(stand, "Tutorial/Training", Letters.Body, 280).FromBottom(112);
        var bar = Build.Meter(stand, "Gold", 0, 1, 232).FromBottom(40);
        return stand.GameObject.AddComponent<UITutorialBattleProgress>(progress => progress.tutorialProgressBar = bar);
    }
}
