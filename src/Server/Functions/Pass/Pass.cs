using System.Globalization;
using Orvane.Zarkona.BattlePass;
using Item = Orvane.Zarkona.LootData.Chest;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>A player's pass of the present season, and the gold that earlier ones have left in the money box.</summary>
[Record("Pass")]
sealed class Pass
{
    public int season;
    public dbBattlePass record = new();
    /// <summary>Of the season that was closed last, all paid. It goes on when the clock was ahead and is set back.</summary>
    public dbBattlePass? before;
    public int waitingGold;

    public static bool IsOpenTo(Person who) => who.Data.teamLvl >= BattlePassSubManager.GetBattlePassUnlockLvl();

    /// <summary>Without dates; all players share it.</summary>
    public BattlePassData Rules(Call call) => call.World.passes[season % call.World.passes.Length];

    /// <summary>Gems take the place of a skin that is owned already.</summary>
    public static Item RewardFor(Person who, Item item, Call call) =>
        item.specType == SpecType.SKIN && Skins.SkinData.GetSkinDataById(item.dropType) is { } skin
        && who.Data.skinsManager!.GetAllSkinsOwned(skin.starUnitDataId)?.Contains(skin.skinId) == true
            ? Item.ChestGems(call.World.gemsForOwnedSkin) : item;
}

/// <summary>A new season sends what was left of the old pass by mail, and every day fills the pool from which kills are paid.</summary>
sealed class PassOfTheSeason : ICatchesUp
{
    public IEnumerable<Missed> CatchUp(Person who, Call call)
    {
        var (pass, season, today) = (who.Own<Pass>(), Calendar.Season(call.Now), Calendar.Day(call.Now));
        bool isBack = pass.season != season.Number && pass.before?.battlePassId == IdOf(season.Number);
        int last = isBack ? season.Number - 1 : call.PeriodOf(pass.season, Calendar.Season);
        if (last < season.Number)
            yield return new(season.TurnAfter(last), () => Renew(who, pass, season.Number, call));
        yield return new(today.Start, () =>
        {
            var pool = who.Data.resources.GetValueOrDefault(SpecType.BATTLE_PASS_POINTS);
            bool isOfToday = pool != null && call.PeriodOf(pool.cdTime, Calendar.Day) == today.Number;
            who.Data.resources[SpecType.BATTLE_PASS_POINTS] =
                new() { count = isOfToday ? pool!.count : pass.Rules(call).battlePassPointsByKillMax, cdTime = today.Start };
        });
    }

    static string IdOf(int season) => season.ToString(CultureInfo.InvariantCulture);

    static void Renew(Person who, Pass pass, int season, Call call)
    {
        if (pass.season > 0)
            Close(who, pass, call);
        var next = pass.before?.battlePassId == IdOf(season) ? pass.before
            : new() { pid = who.Uid, battlePassId = IdOf(season), createdAt = call.Now, updatedAt = call.Now };
        (pass.season, pass.before, pass.record) = (season, pass.record, next);
    }

    static void Close(Person who, Pass pass, Call call)
    {
        pass.waitingGold += pass.record.goldBank;
        pass.record.goldBank = 0;
        // The first tier is reached with no points, also by those who could not see the pass, or never played that season.
        if (pass.record is { battlePassPoints: 0, isPurchased: false })
            return;
        // Perks end with the season; a chest in a mail must say which arena it is of.
        var owed = TakeUnclaimed(pass.Rules(call), pass.record).Where(static item => !Perks.IsOfThePass(item.specType))
            .Select(item => new Item(Pass.RewardFor(who, item, call)) { dropLvl = item.specType.IsArenaChest() ? who.Arena.tier : item.dropLvl });
        if (Item.Consolidate(owed) is { Count: > 0 } gifts)
            call.Post.Send(who, "Mail/PassRewards", [.. gifts]);
    }

    static IEnumerable<Item> TakeUnclaimed(BattlePassData rules, dbBattlePass record)
    {
        foreach (var (i, tier) in rules.GetRewardTiers()!.TakeWhile(tier => tier.req <= record.battlePassPoints).Index())
        {
            if (i > record.freeClaimIndex && tier.freeItem != null)
                yield return tier.freeItem;
            if (record.isPurchased && i > record.premiumClaimIndex && tier.premItem != null)
                yield return tier.premItem;
            record.freeClaimIndex = Math.Max(i, record.freeClaimIndex);
            record.premiumClaimIndex = Math.Max(record.isPurchased ? i : -1, record.premiumClaimIndex);
        }
        if (rules is { completionReward: { } encore, battlePassPointsCompletionReward: > 0 and var step })
            for (; rules.GetPointsBeyondLastTier(record.battlePassPoints) >= step; record.battlePassPoints -= step)
                yield return encore;
    }
}
