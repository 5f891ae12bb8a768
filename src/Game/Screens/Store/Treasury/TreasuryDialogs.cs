/*
 * Builds and fills two overlays of the treasury pass: one explains the low and the high pass, the
 * other shows the gems to claim today. In both classes a static Make builds the template and keeps
 * its labels and images in fields, which an instance method fills later: Initialize for the
 * explanation, Show for the claim. The explanation takes its numbers from TreasuryPassData and
 * subscribes to the special-offer manager, so that it is filled again when onInitialized is
 * raised. Names and signs come from UIMonthlyOfferRow, which keeps the overlays in step with the
 * shelf.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.Mordrel.Market;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Explains the two treasury passes, in the order of their shelf.</summary>
public sealed class UITreasuryPassInfo : UIOverlay<UITreasuryPassInfo>
{
    /// <summary>From this score on, the large pass comes first.</summary>
    public const float Spender = 0.5f;

    const string Asset = "Overlay_TreasuryPassInfo";

    public string gemAmountFormat = "{0}{1}";
    public Label desc1Text = null!, desc2Text = null!;

    Image sign1 = null!, sign2 = null!;

    public static OrvAssetPrefab Prefab => new(OrvSpecialOffer.Bundle, Asset);

    public void Initialize()
    {
        Unload();
        OrvSpecialOfferSubManager.instance?.onInitialized += Initialize;
        // Without a manager the comparison with null is false, so the low pass leads; a score of
        // exactly 0.5 already puts the high one first. Texts and signs must both follow this one
        // flag, or a sign would stand beside the other pass's words.
        bool isHighFirst = OrvSpecialOfferSubManager.instance?.spenderScore >= Spender;
        (desc1Text.Text, desc2Text.Text) = isHighFirst ? (GetHighPassText(), GetLowPassText()) : (GetLowPassText(), GetHighPassText());
        (sign1.Sprite, sign2.Sprite) = (UIMonthlyOfferRow.SignOf(isHighFirst), UIMonthlyOfferRow.SignOf(!isHighFirst));
    }

    /// <summary>
    /// The pattern needs all three lists to be present and to hold an entry, and takes the first of
    /// each. A null or empty list, or no data at all, leads to Missing, which logs the step and
    /// gives an empty text instead of throwing.
    /// </summary>
    public string GetHighPassText() => TreasuryPassData.GetData() is
    { instantUnlocksHigh: [var now, ..], dailyRewardsTotalHigh: [var all, ..], dailyRewardsHigh: [var daily, ..] } rules
        ? Describe(isHigh: true, rules.passDaysHigh, now, all, daily) : Missing(nameof(GetHighPassText));

    public string GetLowPassText() => TreasuryPassData.GetData() is
    { instantUnlocksLow: [var now, ..], dailyRewardsTotalLow: [var all, ..], dailyRewardsLow: [var daily, ..] } rules
        ? Describe(isHigh: false, rules.passDaysLow, now, all, daily) : Missing(nameof(GetLowPassText));

    public StringParamLoc GetGemAmountText(int gemAmount) => new(gemAmountFormat, [TooltipConstants.Gem, gemAmount]);

    protected override void OnOpen()
    {
        base.OnOpen();
        Initialize();
    }

    /// <summary>
    /// Takes off the handler that Initialize put on; otherwise the manager's event would still hold
    /// this overlay and fill it after it is gone.
    /// </summary>
    protected override void Detach() => OrvSpecialOfferSubManager.instance?.onInitialized -= Initialize;

    static string Missing(string step)
    {
        OrvDebug.LogWarning($"[UITreasuryPassInfo].{step}: Error setting text");
        return "";
    }

    /// <summary>
    /// The order of the arguments is a contract with the localized text: name, days, gems at once,
    /// gems in total, days again, gems per day, chest name. The days go in twice, at positions 1
    /// and 4, so removing one would shift those behind it.
    /// </summary>
    string Describe(bool isHigh, int days, LootData.Chest now, LootData.Chest all, LootData.Chest daily) =>
        new StringParamLoc(isHigh ? "TreasuryPass/InfoDescHigh" : "TreasuryPass/InfoDescLow", [UIMonthlyOfferRow.NameOf(isHigh), days,
            GetGemAmountText(now.dropCount), GetGemAmountText(all.dropCount), days, GetGemAmountText(daily.dropCount), (StringParamLoc)"ChestTypes/Silver"]);

    [Template(OrvSpecialOffer.Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UITreasuryPassInfo>(Asset, "TreasuryPass/Title");
        // Replaces the field's plain default: n0 groups the thousands and drops decimals, so 12500
        // reads 12,500 with English separators.
        frame.Screen.gemAmountFormat = "{0}{1:n0}";
        (frame.Screen.sign1, frame.Screen.desc1Text) = Line();
        (frame.Screen.sign2, frame.Screen.desc2Text) = Line();
        Build.Note(frame.Room, "TreasuryPass/MissedDays", Letters.Body, Look.SoftInk, Sizes.DialogRoom);
        return frame.Screen.GameObject;

        (Image, Label) Line()
        {
            var field = Build.Inset(frame.Room, Sizes.DialogRoom, Sizes.TaskRow, isLight: true);
            var words = Build.Body(field, "", 100).Tinted(Look.Ink).Fill(272, Sizes.Gap, Sizes.RowPadding, Sizes.Gap);
            (words.Alignment, words.MinFontSize) = (TextAlignment.MiddleLeft, 30);
            return (Build.Icon(field, null, 200).Left(Sizes.RowPadding), words);
        }
    }
}

/// <summary>Shows the gems that the pass has for the player today.</summary>
public sealed class UITreasuryClaimDialog : UIOverlayDialog<UITreasuryClaimDialog>
{
    LocalizedLabel heading = null!, days = null!;
    UIResource gems = null!;

    public void Show(TreasuryPassManager held)
    {
        // The heading is the dialog's own title, so this replaces the general term that Make gave
        // it with the name of the pass held.
        heading.Term = UIMonthlyOfferRow.NameOf(held.IsPurchasedHighPass());
        days.Term = new("TreasuryPass/DailyClaimDays", [held.GetNumClaimableDays()]);
        // Only the first gem entry is shown, so the gems of several days have to arrive as one
        // consolidated entry. With no list, or no gems in it, there is no entry to hand on.
        gems.SetResource(held.GetConsolidatedRewardsOnClaim()?.Find(static item => item.specType == SpecType.GEMS));
    }

    [Template(OrvSpecialOffer.Bundle, "TreasuryPassDailyClaimDialog")]
    static GameObject Make(string name)
    {
        var frame = Build.Dialog<UITreasuryClaimDialog>(name, "TreasuryPass/Title");
        var (screen, stage) = (frame.Screen, Build.Panel(frame.Room, Tone.Blue, Sizes.DialogRoom, 520));
        (screen.heading, screen.statusDisplay) = (frame.Title, UIPlayerStatus.GetDefaultStatusDisplay());
        Build.Rays(Build.Window(stage), Color.White.WithAlpha(0.35f), 1400);
        screen.gems = Build.Resource(stage, Letters.Display);
        screen.days = Build.InkTitle(frame.Room, "", Letters.Heading, Sizes.DialogRoom);
        frame.Answers("Word/Claim");
        return screen.GameObject;
    }
}
