using Orvane.Engine;
using Orvane.Zarkona;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>While the player rests, cards are drawn before they are wanted, and files that no card would ask for are deleted.</summary>
public sealed partial class UnitCardCacheDiskSubManager
{
    const double RestSeconds = 1.5, AfterChangeSeconds = 0.5, PassEverySeconds = 10, SweepEverySeconds = 60;

    readonly Queue<(IUnit Unit, UnitCardCacheType Kind)> toPrepare = [];
    readonly Queue<string> fileInfosToCheck = [];
    double nextUnitCardCacheCheck, nextDeleteCheck;

    protected override void OnPlayerDataChanged(PlayerData? playerData)
    {
        base.OnPlayerDataChanged(playerData);
        toPrepare.Clear();
        nextUnitCardCacheCheck = Time.Now + AfterChangeSeconds;
    }

    /// <summary>The player's heroes, those still to be found, and the costumes, as far as their kind of card is kept.</summary>
    static IEnumerable<(IUnit, UnitCardCacheType)> Wanted(PlayerData player) =>
        from kind in ABTestManager.Current.unitCacheTypes ?? []
        from unit in kind.poolType switch
        {
            ObjectType.UnitCard => player.GetPlayerUnits().Cast<IUnit>(),
            ObjectType.UnitShard => (StarUnitData.GetAllStarUnitData() ?? []).Where(hero => player.GetPlayerUnitByTemplateID(hero.unitID) == null),
            ObjectType.UnitSkinSmall => player.GetPlayerUnits()
                .SelectMany(hero => player.skinsManager?.GetAllSkinsOwned(hero.playerUnitId) ?? [], Wearing),
            _ => [],
        }
        where unit.GetStarUnitData() != null
        select (unit, kind);

    static PlayerUnitData Wearing(PlayerUnitData hero, string skinId) => new() { playerUnitId = hero.playerUnitId, lvl = hero.lvl, skinId = skinId };

    void KeepHouse(PlayerData player)
    {
        if (Time.Real - RawInput.LastInputTime < RestSeconds)
            return;
        if (toPrepare.TryDequeue(out var next))
            Prepare(next.Unit, next.Kind);
        else if (Time.Now >= nextUnitCardCacheCheck)
            BeginPass(player);
        else if (fileInfosToCheck.TryDequeue(out string? file))
            DeleteIfStale(file, player);
        else if (Time.Now >= nextDeleteCheck)
            ListFiles();
    }

    /// <summary>It comes round again for as long as pictures are still arriving. Without a window there is nothing to speed up.</summary>
    void BeginPass(PlayerData player)
    {
        bool isArriving = false;
        foreach (var card in Stage.HasWindow && ABTestManager.Current.isEnabledUIUnitCardCache ? Wanted(player) : [])
        {
            toPrepare.Enqueue(card);
            isArriving |= !HasOwnPictures(card.Item1);
        }
        nextUnitCardCacheCheck = isArriving ? Time.Now + PassEverySeconds : double.MaxValue;
    }

    void Prepare(IUnit unit, UnitCardCacheType kind)
    {
        var request = new Request(unit, kind.width, kind.height, UnitCardCacheSubMananger.GetOverlayCameraPixelHeight(), kind.poolType,
            static (_, image) => image?.texture?.Dispose());
        if (!File.Exists(GetUnitCardCacheLoadedTexture(request).filePath))
            toDraw.Enqueue(request);
    }

    void ListFiles()
    {
        nextDeleteCheck = Time.Now + SweepEverySeconds;
        Try(() => Array.ForEach(Directory.GetFiles(GetCacheFolderPath()), fileInfosToCheck.Enqueue));
    }

    void DeleteIfStale(string file, PlayerData player)
    {
        var info = UnitCardCacheInfo.CreateFromFilename(file);
        var owned = player.GetPlayerUnitByTemplateID(info.unitId);
        IUnit? unit = info.languageCode == null ? StarUnitData.GetByTemplateID(info.unitId)
            : info is { poolType: ObjectType.UnitSkinSmall, skinId: { } skin } && owned != null && player.skinsManager?.IsHaveSkin(skin) == true
                ? Wearing(owned, skin) : owned;
        // A window can have any size, so the pictures for other sizes would pile up.
        if (unit?.GetStarUnitData() is { } template && Path.GetFileName(file) == GetShortFileName(info.poolType, unit as PlayerUnitData, template,
                info.width, info.height, UnitCardCacheSubMananger.GetOverlayCameraPixelHeight(), !HasOwnPictures(unit)))
            return;
        OrvDebug.Log("[UnitCardCacheDiskSubManager].ProcessDeleteOldTextures Deleting: " + file);
        Try(() => File.Delete(file));
    }

    static void Try(Action onDisk)
    {
        try
        {
            onDisk();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A folder that is not there needs no sweeping, and a file that stays does no harm.
        }
    }
}
