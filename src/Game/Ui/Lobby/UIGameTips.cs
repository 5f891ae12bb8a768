using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A tip for the end of a battle. The first is any; each one after it is the next in the list, also after a restart.</summary>
public sealed class UIGameTips : Component, IUnloadable
{
    const string NextKey = "GameTipsIndexNext";

    public UIAnchor? anchorImage;
    public Label? tipsText;

    /// <summary>Seen beside a tip that has no picture of its own.</summary>
    public GameObject? usualPicture;

    public void Load()
    {
        if (ABTestManager.Current.gameTips is not { Length: > 0 } tips)
            return;
        int index = Math.Clamp(Preferences.Shared.GetInt(NextKey, RandomSource.Shared.Range(0, tips.Length)), 0, tips.Length - 1);
        Show(tips[index].Key, tips[index].Value);
        Preferences.Shared.SetInt(NextKey, (index + 1) % tips.Length);
    }

    public void Unload() => anchorImage?.RemoveChild();

    void Show(string text, OrvAssetPrefab? picture)
    {
        tipsText?.Text = text;
        // Also none: the last tip's picture must not stay beside this one.
        anchorImage?.SetPrefab(picture);
        usualPicture?.SetActive(picture?.IsSet() != true);
        if (picture?.IsSet() == true)
            anchorImage?.AddChild();
    }

    /// <summary>A sunken row with room for two lines.</summary>
    public static UIGameTips Make(Component parent, float width = Sizes.Column)
    {
        var row = Build.Hollow(parent, width, Sizes.RowHeight + Sizes.Gap).Named("Tip");
        var words = Build.Body(row, "", width).Tinted(Look.Pale).Fill(Sizes.PlatePadding, Sizes.DenseGap, Sizes.PlatePadding, Sizes.DenseGap);
        words.MinFontSize = Letters.Caption * 0.8f;
        return row.GameObject.AddComponent<UIGameTips>(tips => tips.tipsText = words);
    }
}
