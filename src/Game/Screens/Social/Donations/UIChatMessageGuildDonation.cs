using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Social;
using Orvane.SocketIO.Chat;
using Orvane.Zarkona;
using Orvane.Zarkona.Inventory;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildDonationsManager;

namespace Orvane.UI.MetaUI;

/// <summary>A member's request for cards among the guild's lines. A tap gives one, and shows it before the server has answered.</summary>
public sealed class UIChatMessageGuildDonation : UIChatMessage
{
    const float Height = 344, Start = 328, LineWidth = 900;

    public Label playerName = null!;
    public UIPlayerNameHighlight? playerNameHighlight;
    public LocalizedLabel wishText = null!;
    public UIAnchor unitIcon = null!;

    /// <summary>The player's own cards, and their share of one request.</summary>
    public UITextInt playerShardCount = null!;

    public UIButton donateButton = null!;
    public Label donateButtonText = null!;

    /// <summary>It writes its own numbers into <see cref="receivedShardCount"/>.</summary>
    public UIFillBarMulti receivedCardBar = null!;
    public UITextInt receivedShardCount = null!;

    public Button infoHoverButton = null!;
    public OrvAssetPrefab infoTooltipPrefab = UIDonationTooltip.Prefab;

    [NotCopied] UITooltip? infoTooltipInstance_;
    [NotCopied] string? shownHero;

    public override float GetSize(ChatMessage? message) => Height;

    public override void SetMessage(ChatMessage? message)
    {
        m_msg = message ?? m_msg;
        Redraw(isInstant: true);
    }

    public override void RefreshCellView() => Redraw(isInstant: false);

    public void SetDonation(dbGuildDonation request, bool isInstant = true)
    {
        if (Guilds is not { } guilds || CurrentPlayer.data is not { } player)
            return;
        var hero = StarUnitData.GetByTemplateID(request.unitId);
        bool isOwn = request.pid == player.uid;
        var asker = isOwn ? null : guilds.guildInfo?.GetMemberPlayerDataSimple(request.pid);
        playerName.Text = isOwn ? ScriptLocalization.Word.You : asker?.playerName ?? m_msg?.name ?? "";
        playerNameHighlight?.Initialize(asker?.isNameHighlight ?? false);
        float after = playerName.Rect.Size.X + Sizes.DenseGap;
        wishText.Left(Start + after, playerName.Rect.AnchoredPosition.Y).MaxWidth = LineWidth - after;
        wishText.Term = new(isOwn ? "GuildDonations/YouAskFor" : "GuildDonations/AsksFor", (object?[])[hero?.GetUnitName()]);
        if (shownHero != request.unitId)
            unitIcon.AddOrGetChild<UIUnitShard>()?.Initialize(shownHero = request.unitId);
        playerShardCount.SetMultiValue(0, player.GetInventoryItemCount(ItemType.UNIT_SHARD, request.unitId!));
        playerShardCount.SetMultiValue(1, guilds.donationManager.GetMaxDonationCount(player, hero));
        playerShardCount.SetOverrideFormat(isOwn ? ScriptLocalization.GuildDonations.OwnStock : null);
        receivedCardBar.Show(request.GetTotalCardsReceived(), request.maxCount, isInstant);
        string? refusal = Refusal(request);
        donateButton.buttonState = refusal == null ? ButtonState.Normal : ButtonState.DisabledAndInteractable;
        donateButton.Toned(refusal == null ? Tone.Green : Tone.Grey).disabledText = refusal == null ? "" : (StringParamLoc)refusal;
    }

    public void OnDonateButtonClick()
    {
        if (m_msg?.donation is not { } request || Guilds is not { } guilds)
            return;
        if (Refusal(request) is { } refusal)
        {
            UIUtil.AddFloatingText(refusal);
            RefreshCellView();
            return;
        }
        var place = donateButton.Transform.Position;
        GuildDonationSubWorker.GetInstance()!.ServerDonateToRequest(guilds, request.id, 1, (error, loot) =>
        {
            if (error == null)
            {
                LootGainManager.instance?.PlayLootGain(loot, startPos: new(0, place.Y));
                return;
            }
            UIUtil.AddFloatingText("GuildDonations/ErrDonationFailed", spawnPos: place);
            // By now the cell may show another request, or be gone.
            if (this != null && active)
                RefreshCellView();
        });
        RefreshCellView();
        Tween.StopAll(unitIcon.Transform);
        Tween.Punch(unitIcon.Scaled(1).Transform, 0.12f, 0.4);
    }

    public void OnInfoButtonClick()
    {
        if (infoTooltipInstance_ == null)
            infoTooltipInstance_ = infoTooltipPrefab.Instantiate<UITooltip>(null);
        UIOverlayManager.instance?.OpenTooltipManager()?.OpenTooltip(infoTooltipInstance_, infoHoverButton.Transform);
    }

    public override void OnVisibilityChanged()
    {
        if (!active)
            DropHero();
        if (infoTooltipInstance_ != null)
            infoTooltipInstance_.Close();
    }

    public override void Unload()
    {
        DropHero();
        playerNameHighlight?.Unload();
        DropTooltip();
    }

    internal static UIChatMessage Make()
    {
        var cell = ChatTemplates.Line<UIChatMessageGuildDonation>(Height);
        var plate = cell.plate = Build.Patch(cell, Tone.Dark, Sizes.Column, Height).Rect;
        cell.unitIcon = Build.Anchor(plate, width: 240, height: 240).Left(52);
        cell.unitIcon.prefab = CardTemplates.ShardFace;
        cell.playerName = Build.Title(plate, "", Letters.Label, LineWidth / 2).ForPlayers().Left(Start, 88);
        (cell.playerNameHighlight, cell.wishText) = (cell.playerName.Highlightable(), Build.Title(plate, "", Letters.Label));
        cell.receivedCardBar = DonationParts.Bar(plate, 620, Sizes.TallBar).Left(Start + 20, -4);
        cell.receivedShardCount = cell.receivedCardBar.fillBarData[0].valueText!;
        cell.playerShardCount = Build.Note(plate, "", Letters.Body, maxWidth: 680).Left(Start, -92).GameObject.AddComponent<UITextInt>(static stock =>
            (stock.localizedFormat, stock.useLocalizedFormat) = ((StringParamLoc)"GuildDonations/Stock", true));
        cell.playerShardCount.SetValueCount(2);
        cell.donateButton = Build.Button(plate, Tone.Green, "MainView/Social/Donate", cell.OnDonateButtonClick, Sizes.Quarter).Right(Sizes.PlatePadding, -60);
        cell.donateButtonText = cell.donateButton.buttonText!;
        cell.infoHoverButton = Build.InfoButton(plate, cell.OnInfoButtonClick).Right(Sizes.PlatePadding, 80);
        return cell;
    }

    protected override void OnDestroyed() => DropTooltip();

    /// <summary>The term that says why the player cannot give just now.</summary>
    static string? Refusal(dbGuildDonation request) =>
        (Guilds!.donationManager.CanDonate(CurrentPlayer.data!, request) ?? (request.IsDone() ? Expired : null)) switch
        {
            null => null,
            OwnRequest => "GuildDonations/ErrYouOwnRequest",
            JustLeft => "GuildDonations/ErrNewMember",
            ShareGiven => "GuildDonations/ErrDonationLimitReached",
            DayIsFull => "GuildDonations/ErrDailyLimitReached",
            TooFewCards when CurrentPlayer.data!.GetInventoryItemCount(ItemType.UNIT_SHARD, request.unitId!) < 1 => "GuildDonations/ErrNoneToSpare",
            HeroMissing or TooFewCards => "GuildDonations/ErrCanLevelUp",
            _ => "GuildDonations/ErrOver",
        };

    void Redraw(bool isInstant)
    {
        if (m_msg?.donation is { } known)
            SetDonation(m_msg.donation = Guilds?.GetDonationById(known.id) ?? known, isInstant);
    }

    void DropHero()
    {
        unitIcon.RemoveChild();
        shownHero = null;
    }

    void DropTooltip()
    {
        if (infoTooltipInstance_ != null)
            infoTooltipInstance_.GameObject.Destroy();
        infoTooltipInstance_ = null;
    }
}

/// <summary>How much the player has given today, and when a new day of giving begins.</summary>
public sealed class UIDonationTooltip : Component
{
    const string Asset = "Tooltip_Donation";

    public UITextInt donationPoints = null!;
    public UITimer donationResetTimer = null!;

    public static OrvAssetPrefab Prefab => new(UIMainPageSocial.Bundle, Asset);

    static GuildDonationsManager? State => GuildDonationSubWorker.GetInstance()?.donationManager;

    protected override void OnEnabled()
    {
        if (State is not { } state || CurrentPlayer.data is not { } player)
            return;
        donationPoints.SetMultiValue(0, state.GetDailyDonationPoints());
        donationPoints.SetMultiValue(1, state.GetMaxDailyDonationPoints(player));
    }

    protected override void OnUpdate() => donationResetTimer.SetTimeSpan(State?.GetTimeTillDailyDonationPointsReset() ?? default);

    [Template(UIMainPageSocial.Bundle, Asset)]
    static GameObject Make()
    {
        const float width = 700;
        var tooltip = TooltipTemplates.Frame(Asset);
        var points = Build.InkTitle(tooltip.bubble!, "", Letters.Label).Size(width, Letters.Heading).GameObject.AddComponent<UITextInt>(static number =>
            (number.localizedFormat, number.useLocalizedFormat) = ((StringParamLoc)"GuildDonations/DailyPoints", true));
        points.SetValueCount(2);
        Build.Body(tooltip.bubble!, "GuildDonations/DailyPointsAdvice", width).Tinted(Look.Ink);
        var line = Build.Group(tooltip.bubble!, "Reset").SetSize(width, 80);
        line.GameObject.AddComponent<LayoutElement>().PreferredHeight = 80;
        var clock = Build.Clock(line);
        return tooltip.GameObject.AddComponent<UIDonationTooltip>(made => (made.donationPoints, made.donationResetTimer) = (points, clock)).GameObject;
    }
}
