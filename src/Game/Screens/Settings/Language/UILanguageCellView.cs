/*
 * Draws one language row and turns a press on it into a confirmed choice. The list calls Load
 * whenever it hands the cell a language, possibly a different one each time as cells are reused. A
 * press on a row that is not selected opens a question, and its acceptance raises onSelected with
 * the language that was asked about. The cell does not mark itself then; the listener calls
 * SetIsSelected on the cells.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>One language in the list. Since a change starts the game anew, it asks before it tells anybody.</summary>
public sealed class UILanguageCellView : ScrollerCellView
{
    public delegate void SelectionDelegate(string language);

    public UIButton? button;
    public Label? buttonText;
    public OrvAssetSpriteRenderer? buttonImage;
    public OrvAssetSprite? selectedSprite, unselectedSprite;
    public Color selectedTextColor = Color.White, unselectedTextColor = Color.White;

    bool m_isSelected;

    public event SelectionDelegate? onSelected;

    public string language { get; private set; } = "";

    public void Load(string language, bool isSelected)
    {
        this.language = language;
        // A language without a display name leaves the row blank.
        buttonText?.Text = LanguageManager.GetLanguageDisplayName(language) ?? "";
        SetIsSelected(isSelected);
    }

    public void SetIsSelected(bool isSelected)
    {
        // Kept for OnButtonClick, which ignores a press on the language already in use.
        m_isSelected = isSelected;
        buttonText?.Color = isSelected ? selectedTextColor : unselectedTextColor;
        buttonImage?.SetAndUpdateSprite(isSelected ? selectedSprite : unselectedSprite);
    }

    public void OnButtonClick()
    {
        if (m_isSelected)
            return;
        // The cell may show another language by the time the question is answered.
        string chosen = language;
        string id = PopupMessageManager.PopupMessage("Languages/Title", "Languages/ChangeConfirm", "Word/Yes", isShowRejectButton: true,
            rejectButtonText: "Common/Cancel", acceptedCallback: () => OnLanguageChangeConfirmed(chosen));
        // Where the list was moved to another layer, as when the settings are opened outside the
        // lobby, the question is moved to that same layer and not left on its default one.
        if (GameObject.GetComponentInParent<UIOverlay>() is { isOverrideLayer: true } list && PopupMessageManager.GetDialog(id) is { } question)
            (question.isOverrideLayer, question.overrideLayer) = (true, list.overrideLayer);
    }

    public void OnLanguageChangeConfirmed(string language) => onSelected?.Invoke(language);

    internal static UILanguageCellView Make()
    {
        var cell = GameObject.WithRect("Language").Rect.SetSize(Sizes.DialogRoom, Sizes.RowHeight).GameObject.AddComponent<UILanguageCellView>();
        var row = Build.Row(cell, Tone.Dark, width: Sizes.DialogRoom);
        (cell.selectedSprite, cell.unselectedSprite) = (new(Look.Piece("Row_Cream")), new(Look.Piece("Row_Dark")));
        (cell.selectedTextColor, cell.buttonImage) = (Look.InkTitle.Color, row.Show(cell.unselectedSprite).GetComponent<OrvAssetSpriteRenderer>());
        // The text may be as wide as the row less the padding on both sides.
        cell.buttonText = Build.InkTitle(row, "", Letters.Heading, Sizes.DialogRoom - 2 * Sizes.RowPadding);
        cell.button = row.OnPress(cell.OnButtonClick).Pressable();
        return cell;
    }
}
