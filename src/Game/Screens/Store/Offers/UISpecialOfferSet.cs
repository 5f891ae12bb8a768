/*
 * Lays out one offer set as a poster: a head with name, arena and clock, then a pooled row for
 * each entry. Initialize fills it and can be called again for another set. The poster keeps no
 * time and buys nothing: its owner must call UpdateTimer regularly, and set onPurchaseRequested,
 * through which the taps of the rows leave. Chests and Arena are worked out from the current set
 * at each use.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Loot;
using Orvane.Zarkona.PvP;

namespace Orvane.UI.MetaUI;

/// <summary>A poster with a set's name, its time and its rows. Whoever shows it lets its clock run, and does the buying.</summary>
public class UISpecialOfferSet : Component, IUnloadable
{
    public delegate void ButtonClickDelegate(string offerId);

    const float Head = 208, Foot = 28;

    [NotCopied] public ButtonClickDelegate? onPurchaseRequested;
    public float baseSize, rowSize;
    public Label titleText = null!, arenaText = null!;
    public UITimer expireTimer = null!;
    public UIButton contentInfoButton = null!;
    public UIObjectPool rowAnchorPool = null!;

    [NotCopied] OrvSpecialOfferSet? offerSet_;

    IEnumerable<LootData.Chest> Chests => offerSet_?.GetOffers().SelectMany(static offer => offer.buy).Where(static item => item.specType.IsArenaChest()) ?? [];

    /// <summary>
    /// A chest that names an arena decides it, even if the season doesn't know that level and the
    /// result is null; the player's own tier is taken when the level is 0.
    /// </summary>
    ArenaTier? Arena => GetZKChestLevel() is > 0 and var level ? CurrentPlayer.season?.GetArenaTier(level) : PvPManager.instance?.GetArenaTier();

    /// <summary>
    /// Works on a bare template too, since it needs just the two sizes set in Make. Without rows it
    /// is 208 + 28 = 236, and each row adds 396 and a gap.
    /// </summary>
    public float GetSize(int rowCount) => baseSize + rowSize * rowCount;

    /// <summary>The arena of the first chest that names one; 0 stands for the player's own.</summary>
    public int GetZKChestLevel() => Chests.FirstOrDefault(static chest => chest.dropLvl > 0)?.dropLvl ?? 0;

    public void Initialize(OrvSpecialOfferSet? offerSet)
    {
        // Clearing by null also drops onPurchaseRequested, so the owner has to set it again
        // afterwards.
        if ((offerSet_ = offerSet) == null)
        {
            Unload();
            return;
        }
        titleText.Text = offerSet!.name;
        // Without an arena the text is blanked, since a poster in use again may still carry the
        // last one.
        arenaText.Text = Arena is { } arena ? CurrentPlayer.season?.GetArenaTierNumberName(arena.tier).ToString() ?? "" : "";
        rowAnchorPool.Clear();
        // The place follows from the index: row 0 starts at 208 and row 1 one rowSize below. A row
        // whose template doesn't fit leaves its place empty, and the height from GetSize still
        // holds.
        foreach (var (i, row) in offerSet.offerRows.Index())
            rowAnchorPool.Put<UISpecialOfferRow>(row?.prefab, Head + i * rowSize, UISpecialOfferRow.Height)?.Initialize(this, row);
        contentInfoButton.GameObject.SetActive(Chests.Any());
        UpdateTimer();
    }

    public void UpdateTimer()
    {
        // After the end the clock stays at zero and doesn't run into negative time.
        if (offerSet_ != null)
            expireTimer.SetTimeSpan(offerSet_.end > ServerTime.Now ? offerSet_.end - ServerTime.Now : TimeSpan.Zero);
    }

    public void OnPurchaseRequested(string offerId) => onPurchaseRequested?.Invoke(offerId);

    public void OnContentInfoButtonClick()
    {
        // Several offers may hold the same kind of chest, so the kinds are made distinct and
        // sorted before the dialog lists them.
        if (Arena is { } arena)
            UIOverlayManager.instance?.OpenChestContentsDialog(arena, ScriptLocalization.Get("MainView/Market/ChestContentsTitle"),
                [.. Chests.Select(static chest => chest.specType.ToChestTypes()).Distinct().Order()]);
        else
            Log.Error("[UISpecialOfferSet].OnContentInfoButtonClick: No valid arena tier found", this);
    }

    public virtual void Unload()
    {
        expireTimer.Unload();
        rowAnchorPool.Clear();
        (onPurchaseRequested, offerSet_) = (null, null);
    }

    [Template(OrvSpecialOffer.Bundle, "SpecialOffer_Set_Default"), Template(OrvSpecialOffer.Bundle, "SpecialOffer_Set_Popup_Default")]
    static GameObject Make(string name)
    {
        var set = GameObject.WithRect(name).Rect.SetSize(Sizes.Column, Head).GameObject.AddComponent<UISpecialOfferSet>();
        (set.baseSize, set.rowSize) = (Head + Foot, UISpecialOfferRow.Height + Sizes.Gap);
        Build.Poster(set, Head, 250).Fill();
        var head = Build.Group(set, "Head").Wide(1, Head);
        set.titleText = Build.Headline(head, "", Letters.Title, 820).Left(64, 6);
        set.arenaText = Build.Title(head, "", Letters.Body, 820).Left(68, -66);
        set.contentInfoButton = Build.InfoButton(head, set.OnContentInfoButtonClick).FromRight(108, -16);
        set.expireTimer = Build.Clock(head).Right(184, -16);
        set.rowAnchorPool = AnchorStack.Pool(Build.Group(set, "Rows").Fill());
        return set.GameObject;
    }
}
