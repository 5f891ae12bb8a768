using Orvane.Loot;
using Orvane.Util;
using Orvane.Zarkona.PvP;
using Keys = System.Collections.Generic.Dictionary<string, object?>;

namespace Orvane.Zarkona.DraftMode;

/// <summary>The calls. After an error nothing has changed; what the server turns down is answered with the records as they are.</summary>
public sealed partial class DraftModeSubManager
{
    const string Function = "DraftMode";

    /// <summary>The server leaves out the records that are known already.</summary>
    public void ServerList(Action<bool>? done) => Call(nameof(ServerList), "list", new()
    {
        ["draftClientDataHash"] = draftModeDataClient?.hash,
        ["draftSessionInfoHash"] = sessionInfo?.hash,
        ["draftTeamInfoHash"] = teamInfo?.hash,
    }, (error, reply) =>
    {
        T? Listed<T>(string key, T? known) where T : class => reply?.ContainsKey(key) == true ? Reply.Record<T>(reply, key) : known;
        draftModeDataClient = Listed(nameof(draftModeDataClient), draftModeDataClient);
        (sessionInfo, teamInfo) = (Listed(nameof(sessionInfo), sessionInfo), Listed(nameof(teamInfo), teamInfo));
        nextDraftAt = NextStart(reply) ?? nextDraftAt;
        done?.Invoke(error == null);
    });

    /// <summary>It overtakes the calls in line. Whatever goes wrong only leaves the time unknown.</summary>
    public void ServerListNextDraftAt(Action<bool>? done)
    {
        NumApiCallsInc(nameof(ServerListNextDraftAt));
        OrvRestAPI.InvokeRestAPI(Function, new() { ["action"] = "listNextDraftAt" }, (_, reply) =>
        {
            NumApiCallsDec(nameof(ServerListNextDraftAt), 1);
            // A start that has come meanwhile stays until it is listed, or that draft would be missed.
            if (!IsBehind)
                nextDraftAt = NextStart(reply);
            done?.Invoke(true);
        });
    }

    /// <summary>The callback gets an error, or the heroes to pick from.</summary>
    public void ServerGetUnitDraftChoices(Action<string?, PlayerUnitData[]?>? done) =>
        Call("ServerDraftGet", "getUnitDraftChoice", [], (error, reply) => done?.Invoke(error, Offer(reply)));

    /// <summary>The callback gets an error, or the heroes for the next place; none when the team is full.</summary>
    public void ServerSetUnitDraftChoices(string playerUnitUUID, Action<string?, PlayerUnitData[]?>? done) =>
        Call("ServerDraftSet", "setUnitDraftChoice", new() { ["playerUnitUUID"] = playerUnitUUID }, (error, reply) => done?.Invoke(error, Offer(reply)));

    public void ServerSetTeamFormation(string?[] unitIds, Action<bool>? done) => Call("ServerDraftSetFormation", "setTeamFormation",
        new() { ["unitIds"] = unitIds }, (error, _) => done?.Invoke(error == null && unitIds.SequenceEqual(teamInfo?.team ?? [])));

    public void ServerBuyPremium(Action<bool>? done) =>
        Call("ServerDraftBuyPremium", "buyPremium", [], (error, _) => done?.Invoke(error == null && sessionInfo?.isPremium == true), isLoadingIcon: true);

    public void ServerBuyKeys(Action<bool>? done) =>
        Call("ServerDraftBuyKeys", "buyKeys", [], (error, _) => done?.Invoke(error == null && GetKeysLeft() > 0), isLoadingIcon: true);

    public void ServerClaimRewards(int rewardIndex, bool isPremium, Action<LootReport[]?>? done) => Call("ServerDraftClaimReward", "claimReward",
        new() { ["rewardIndex"] = rewardIndex, ["isPremium"] = isPremium }, (_, reply) => done?.Invoke(Reply.Loot(reply)), isLoadingIcon: true);

    public void ServerEnterBattle(Action<MetaDungeonEnterResponse?, dbDungeonAccess?>? done) => Call("ServerDraftEnterBattle", "enterBattle", [],
        (error, reply) =>
        {
            // What is known here of the draft has led to a battle that is not there.
            if (error != null)
                SetDirty();
            done?.Invoke(PvPRestAPI.ReadEntry(reply, usualAccuracy: 0), Reply.Record<dbDungeonAccess>(reply, "dungeonAccessData"));
        }, isOwnError: PvPRestAPI.TellReason);

    public void ServerClaimLevelUpRelic(int relicIndex, Action<LevelUpReport[]?>? done) => Call("ServerDraftLvl", "claimLevelUpRelic",
        new() { ["relicIndex"] = relicIndex }, (_, reply) => done?.Invoke(Reply.Record<LevelUpReport[]>(reply, "levelUpReports")));

    public void ServerGetRelicDraftChoices(int relicIndex, Action<string[]?>? done) => Call("ServerDraftGetRelics", "getRelicDraftChoice",
        new() { ["relicIndex"] = relicIndex }, (_, reply) => done?.Invoke(Reply.Record<string[]>(reply, "relicChoices")), isLoadingIcon: true);

    public void ServerSetRelicDraftChoices(int relicIndex, string relicId, Action<bool>? done) => Call("ServerDraftSetRelics", "setRelicDraftChoice",
        new() { ["relicIndex"] = relicIndex, ["choiceId"] = relicId }, (error, _) => done?.Invoke(error == null && sessionInfo?.relicClaimIndex >= relicIndex));

    static PlayerUnitData[]? Offer(Keys? reply) => Reply.Record<PlayerUnitData[]>(reply, "unitChoices");

    static DateTimeOffset? NextStart(Keys? reply) => Reply.Text(reply, nameof(nextDraftAt)) is { } time ? TimeUtil.ParseTime(time) : null;

    /// <summary>Player, progress and team are taken from every answer that has them, before the caller hears of it.</summary>
    void Call(string lockId, string action, Keys keys, Action<string?, Keys?> done, bool isLoadingIcon = false, Predicate<string>? isOwnError = null)
    {
        NumApiCallsInc(lockId);
        ServerAction.Send(Function, action, keys, (error, reply) =>
        {
            NumApiCallsDec(lockId, 1);
            Reply.UpdatePlayer(reply);
            sessionInfo = Reply.Record<DraftModeSessionInfo>(reply, nameof(sessionInfo)) ?? sessionInfo;
            teamInfo = Reply.Record<DraftModeTeamInfo>(reply, nameof(teamInfo)) ?? teamInfo;
            done(error, reply);
        }, isOwnError, isLoadingIcon);
    }
}
