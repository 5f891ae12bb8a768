using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.Util;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.View;

/// <summary>Turns a hit or a healing into a number that jumps out of the hero, and says in a word what was special about it.</summary>
public sealed class DamageTextSpawn : Component
{
    public readonly record struct DamageTextPools(UIObjectPool? strongPool, UIObjectPool? normalPool, UIObjectPool? weakPool, UIObjectPool? healPool)
    {
        public IEnumerable<UIObjectPool?> GetPools() => [strongPool, normalPool, weakPool, healPool];
    }

    const DamageFlags Blunted = DamageFlags.Miss | DamageFlags.NoUnit | DamageFlags.Dodge;

    /// <summary>Seconds in which a word is not said again nearby: the tiles of one match would write it over itself.</summary>
    const float Echo = 0.5f;

    public DamageTextPools damageTextPools;

    /// <summary>Columns and rows of the grid that numbers are scattered over, so that they don't cover each other.</summary>
    public (int x, int y) sectors = (5, 3);

    public Vector2 minMaxX = new(-1, 1), minMaxY = new(-1, 1);

    readonly List<(string Word, Vector2 Place, double Time)> said = [];
    [NotCopied] int[] m_countX = null!;
    [NotCopied] int[][] m_indicesX = null!;

    public void SpawnDamageText(Vector2 damageTextPosition, Vector2 typeTextPosition, IDamageContext damageContext, DamageFlags damageFlags,
        TileElement sourceElement, TileElement targetElement)
    {
        bool isWeak = sourceElement.IsWeakAgainst(targetElement), isStrong = sourceElement.IsStrongAgainst(targetElement);
        bool isShielded = WasChangedBy(DamageContext.DAMAGE_REASON_SHIELD), isSoaked = WasChangedBy(DamageContext.DAMAGE_REASON_MINION);
        var pool = (damageFlags & Blunted) != 0 || isShielded || isSoaked || isWeak ? damageTextPools.weakPool
            : isStrong ? damageTextPools.strongPool
            : damageTextPools.normalPool;
        if (Take(pool, damageTextPosition + CalculateSpawnPos(1), "Damage") is not { } number)
            return;
        number.InitializeDamageNumber(damageContext, damageFlags);

        string word = damageFlags.HasFlag(DamageFlags.Dodge) ? Word("Dodge")
            : damageFlags.HasFlag(DamageFlags.Miss) ? Word("Miss")
            : damageFlags.HasFlag(DamageFlags.NoUnit) ? HeroMissing(sourceElement, number.GetElementColor(sourceElement))
            : isShielded ? Word("Shielded")
            : isSoaked ? Word("Minion")
            : WasChangedBy(DamageContext.DAMAGE_REASON_CRITICAL) ? Word("CriticalFX")
            : isWeak ? Word("Weak")
            : isStrong ? Word("Strong")
            : "";
        // A whole sentence belongs to the side, not to one hero, and has room only in the middle.
        bool isSentence = (damageFlags & Blunted) == DamageFlags.NoUnit;
        var place = isSentence ? typeTextPosition with { X = Transform.Position.X } : typeTextPosition;
        if (word != "" && IsNews(word, isSentence ? default : place))
            Take(pool, place, "Damage")?.InitializeDamageText(word);

        bool WasChangedBy(string reason) =>
            damageContext.GetOriginalDmg() != damageContext.GetDmg() && damageContext.GetConsolidatedDamageLog().Any(entry => entry.Item3 == reason);
    }

    public void SpawnHealText(Vector2 damageTextPosition, int heal) =>
        Take(damageTextPools.healPool, damageTextPosition + CalculateSpawnPos(1), "Heal")?.InitializeHealNumber(heal, DamageFlags.None);

    public void ResetAll()
    {
        foreach (var pool in damageTextPools.GetPools())
            while (pool?.GetActiveObject<EffectDamageText>(0) is { } text)
            {
                text._InternalFinish(sendCallback: false);
                pool.Release(text);
            }
    }

    /// <summary>Somewhere in the next cell of the row for that strength; each cell comes once before any comes again.</summary>
    public Vector2 CalculateSpawnPos(float strength)
    {
        var random = RandomSource.Shared;
        int row = Math.Clamp((int)(sectors.y * strength), 0, sectors.y - 1), used = m_countX[row];
        var columns = m_indicesX[row];
        int drawn = random.Range(used, sectors.x);
        (columns[used], columns[drawn]) = (columns[drawn], columns[used]);
        m_countX[row] = (used + 1) % sectors.x;
        var cell = new Vector2((minMaxX.Y - minMaxX.X) / sectors.x, (minMaxY.Y - minMaxY.X) / sectors.y);
        return new Vector2(minMaxX.X, minMaxY.X) + cell * new Vector2(columns[used] + random.Value(), row + random.Value());
    }

    protected override void OnCreated()
    {
        m_countX = new int[sectors.y];
        m_indicesX = [.. m_countX.Select(_ => Enumerable.Range(0, sectors.x).ToArray())];
    }

    static string Word(string name) => ((StringParamLoc)$"Matchboard/{name}").ToString();

    static string HeroMissing(TileElement element, Color32 color) => new StringParamLoc("Matchboard/HeroMissing",
        [TooltipConstants.ElementToTag(element), $"<color=#{color.r:X2}{color.g:X2}{color.b:X2}>{LocalizeUtil.TileElementToLocalizedString(element)}</color>"]).ToString();

    bool IsNews(string word, Vector2 place)
    {
        said.RemoveAll(static old => Time.Now - old.Time > Echo);
        if (said.Exists(old => old.Word == word && Vector2.Distance(old.Place, place) < 100))
            return false;
        said.Add((word, place, Time.Now));
        return true;
    }

    EffectDamageText? Take(UIObjectPool? pool, Vector2 place, string kind)
    {
        if (pool?.Get<EffectDamageText>() is not { } text)
        {
            OrvDebug.LogWarning(kind + " text pool not found", this);
            return null;
        }
        text.Transform.Position = new(place, 0);
        text.PlayWithCallback(() => pool.Release(text));
        return text;
    }
}
