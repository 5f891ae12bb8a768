/*
 * Shows one pass reward and lets the player take it. The parent row calls Initialize for a tier
 * reward or InitializeCompletionReward for the repeating one; both settle on one Claim state and
 * hand it to Show, which sets picture, plate, name and button from it. Presses on the picture or
 * the button end in OnButtonClick, which asks the parent row to claim.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A reward in one of the pass's lanes, with its name, or with the button that takes it.</summary>
public sealed class UIBattlePassItem : Component, IUnloadable
{
    internal const float WordsAt = 122, WordsWidth = 316;

    public UIButton button = null!;
    public UIChest uiChest = null!;

    Image plate = null!;
    UIChestInfoName rewardName = null!;
    [NotCopied] UIBattlePassCellView? parentView_;
    int tierIndex_;
    bool isPremium_, isCanClaim_;

    public void Initialize(UIBattlePassCellView parentView, int tierIndex, bool isPremium, bool isClaimIndex)
    {
        var pass = BattlePassSubManager.instance!;
        (parentView_, tierIndex_, isPremium_) = (parentView, tierIndex, isPremium);
        // The first match decides: taken, ready, locked, waiting, ahead. An unclaimed premium
        // reward on a reached tier is thus Locked without the purchase, and Waiting with it unless
        // it is the claim index. Without season data the points comparison is false and the item
        // is null, which hides the whole reward.
        Show(pass.battlePassData?.GetRewardTier(tierIndex).GetItem(isPremium),
            pass.IsRewardClaimed(tierIndex, !isPremium) ? Claim.Taken : isClaimIndex ? Claim.Ready
            : isPremium && !pass.IsPurchased ? Claim.Locked
            : pass.Points >= pass.battlePassData?.GetRewardTier(tierIndex).req ? Claim.Waiting : Claim.Ahead);
    }

    /// <summary>
    /// The index -1 tells the parent row and scroller that the claim is for no ordinary tier. Only
    /// Ready and Ahead occur here, as this reward comes again.
    /// </summary>
    public void InitializeCompletionReward(UIBattlePassCellView parentView, LootData.Chest? item, bool isCanClaim)
    {
        (parentView_, tierIndex_, isPremium_) = (parentView, -1, false);
        Show(item, isCanClaim ? Claim.Ready : Claim.Ahead);
    }

    public void OnButtonClick()
    {
        // The picture can be pressed in every state, while the button shows only when Ready, so
        // this check is what stops early claims.
        if (isCanClaim_)
            parentView_?.RequestRewardClaim(tierIndex_, isPremium_);
    }

    public void Unload()
    {
        (parentView_, isCanClaim_) = (null, false);
        uiChest.Unload();
    }

    internal static UIBattlePassItem Make(Component row, bool isPremium, float height)
    {
        var plate = Build.Row(row, isPremium ? Tone.Red : Tone.Dark, height, UIBattlePassCellView.Lane);
        var made = plate.GameObject.AddComponent<UIBattlePassItem>(item => item.plate = plate);
        made.uiChest = Build.LootCell(plate).FromLeft(Sizes.Gap + Sizes.Cell / 2);
        made.uiChest.Pressable().onClick.Add(made.OnButtonClick);
        var name = Build.Body(plate, "", WordsWidth).Size(WordsWidth, Sizes.TightCell).Place(WordsAt + 4, 0);
        (name.Alignment, name.MinFontSize) = (Engine.Text.TextAlignment.MiddleLeft, Letters.Caption * 0.8f);
        made.rewardName = plate.GameObject.AddComponent<UIChestInfoName>(info => info.nameText = name);
        made.button = Build.Button(plate, Tone.Green, "Word/Claim", made.OnButtonClick, WordsWidth, Sizes.Small).Place(WordsAt, 0);
        return made;
    }

    /// <summary>
    /// Lasts only until the next Show, which sets the name's visibility anew.
    /// </summary>
    internal void HideName() => rewardName.nameText!.GameObject.SetActive(false);

    void Show(LootData.Chest? item, Claim state)
    {
        isCanClaim_ = state == Claim.Ready;
        GameObject.SetActive(item != null);
        uiChest.ShowReward(item, state);
        button.GameObject.SetActive(isCanClaim_);
        plate.Color = (isPremium_ ? Color.Hex(0xB048E0) : Color.White).WithAlpha(state == Claim.Taken ? 0.45f : 1);
        rewardName.SetChest(item);
        var name = rewardName.nameText!;
        name.GameObject.SetActive(!isCanClaim_);
        name.Color = state switch { Claim.Taken => Look.Pale, Claim.Waiting => Look.Good, _ => Color.White };
        // Must come after SetChest, which works on the same label; the status words replace the
        // reward's name.
        if (state is Claim.Taken or Claim.Waiting)
            name.Text = CommonUtil.LString(state == Claim.Taken ? "Word/Claimed" : "Common/WonAndWaiting");
    }
}
