/*
 * Builds and fills one row of an account list. Make builds the widgets and ties the button to
 * OnSelected; whoever owns the list then calls SetOrvAuth each time it hands out a row and assigns
 * onSelected. SetSelected changes only the look, so a choice can be repainted without filling the
 * row again. A tap merely passes the row to the delegate, and storing the choice is left to the
 * receiver.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>One of this device's players in a row: on cream with a tick when chosen, else with the button that chooses them.</summary>
public sealed class UIAccountPanel : ScrollerCellView
{
    public delegate void SelectionDelegate(UIAccountPanel panel);

    const string Bundle = "meta/account/prefabs", Asset = "AccountPanel";

    [NotCopied] public OrvAuthService.OrvAuth? orvAuth;
    /// <summary>
    /// Dropped as soon as the row turns inactive, so it must be assigned again whenever the row is
    /// reused.
    /// </summary>
    [NotCopied] public SelectionDelegate? onSelected;
    public UIAnchor? anchorUnit;
    public Label nameText = null!;
    public UITextInt levelText = null!;
    public LocalizedLabel lastUpdatedText = null!;
    public UIButton selectButton = null!;
    public GameObject selectedIcon = null!;

    Image plate = null!;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    public PlayerDataSimple? playerData { get; set; }

    public string? accountID => orvAuth?.accountID;

    /// <summary>
    /// Overwrites all that depends on the player, since a reused row still shows the one before.
    /// </summary>
    public void SetOrvAuth(OrvAuthService.OrvAuth auth, PlayerDataSimple data, bool isCurrent)
    {
        (orvAuth, playerData, nameText.Text, levelText.value) = (auth, data, data.playerName ?? "", data.teamLvl);
        UIPlayerDataSimple.ShowLastSeen(lastUpdatedText, data.updatedAt, TimeUtil.TimeSpanFormat.LettersClosest);
        SetSelected(isCurrent);
    }

    /// <summary>
    /// Button and tick are exact opposites: the chosen row offers nothing to press.
    /// </summary>
    public void SetSelected(bool selected)
    {
        selectButton.GameObject.SetActive(!selected);
        selectedIcon.SetActive(selected);
        (nameText.Style, nameText.FontSize) = (selected ? Look.InkTitle : Look.Title, Letters.Heading);
        (plate.Sprite, lastUpdatedText.Color) = selected ? (Look.Piece("Row_Cream"), Look.SoftInk) : (Look.Piece("Row_Dark"), Look.Pale);
    }

    public void OnSelected()
    {
        if (orvAuth != null)
            onSelected?.Invoke(this);
    }

    public override void OnVisibilityChanged()
    {
        if (!active)
            onSelected = null;
    }

    public override void Unload() => anchorUnit?.RemoveChild();

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        const float wordsAt = 232, width = 740;
        var panel = GameObject.WithRect(Asset).Rect.SetSize(Sizes.Column, Sizes.TallRow).GameObject.AddComponent<UIAccountPanel>();
        var row = panel.plate = Build.Row(panel, Tone.Dark, Sizes.TallRow).Arriving();
        panel.levelText = Build.LevelStar(Build.Group(row, "Level").FromLeft(116), Sizes.TightCell);
        panel.nameText = Build.Title(row, "", Letters.Heading, width).ForPlayers().Left(wordsAt, 36);
        panel.lastUpdatedText = Build.Note(row, "", Letters.Body, maxWidth: width).Left(wordsAt, -44);
        panel.selectButton = Build.Button(row, Tone.Blue, "AccountSelection/Choose", panel.OnSelected, 400).Right(Sizes.RowPadding);
        // The button is 400 wide and starts at the padding, so 200 further in is its middle: the
        // tick stands where the button was.
        panel.selectedIcon = Build.Icon(row, Look.Piece("Sign_Tick"), 144).FromRight(Sizes.RowPadding + 200).Arriving(from: 0.4f).GameObject;
        return panel.GameObject;
    }
}
