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

    /// <summary>Seconds for which a text keeps its place to itself: the tiles of one match would write over each other.</summary>
    const float Fresh = 0.5f;

    const float LineHeight = 76;

    public DamageTextPools damageTextPools;

    /// <summary>Columns and rows of the grid that numbers are scattered over, so that they don't cover each other.</summary>
    public (int x, int y) sectors = (5, 3);

    public Vector2 minMaxX = new(-1, 1), minMaxY = new(-1, 1);

    readonly List<(Vector2 Place, double Time)> words = [], numbers = [];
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
        if (pool?.prefabInstance?.GetComponent<EffectDamageText>() is not { } look)
        {
            OrvDebug.LogWarning("Damage text pool not found", this);
            return;
        }
        // A tile that no hero stands behind gets a sentence in place of its 0. That belongs to the whole side, and has room only in the middle.
        bool isSentence = (damageFlags & Blunted) == DamageFlags.NoUnit;
        if (!isSentence || damageContext.GetDmg() > 0)
            Take(pool, FreePlace(damageTextPosition))?.InitializeDamageNumber(damageContext, damageFlags);

        string word = damageFlags.HasFlag(DamageFlags.Dodge) ? Word("Dodge")
            : damageFlags.HasFlag(DamageFlags.Miss) ? Word("Miss")
            : damageFlags.HasFlag(DamageFlags.NoUnit) ? HeroMissing(sourceElement, look.GetElementColor(sourceElement))
            : isShielded ? Word("Shielded")
            : isSoaked ? Word("Minion")
            : WasChangedBy(DamageContext.DAMAGE_REASON_CRITICAL) ? Word("CriticalFX")
            : isWeak ? Word("Weak")
            : isStrong ? Word("Strong")
            : "";
        var place = isSentence ? new(Transform.Position.X, typeTextPosition.Y - LineHeight) : typeTextPosition;
        if (word != "" && Room(place, words) > LineHeight / 2)
        {
            words.Add((place, Time.Now));
            Take(pool, place)?.InitializeDamageText(word);
        }

        bool WasChangedBy(string reason) =>
            damageContext.GetOriginalDmg() != damageContext.GetDmg() && damageContext.GetConsolidatedDamageLog().Any(entry => entry.Item3 == reason);
    }

    public void SpawnHealText(Vector2 damageTextPosition, int heal)
    {
        if (damageTextPools.healPool is { } pool)
            Take(pool, FreePlace(damageTextPosition))?.InitializeHealNumber(heal, DamageFlags.None);
        else
            OrvDebug.LogWarning("Heal text pool not found", this);
    }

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
    [
        TooltipConstants.ElementToTag(element),
        $"<color=#{color.r:X2}{color.g:X2}{color.b:X2}>{LocalizeUtil.TileElementToLocalizedString(element)}</color>",
    ]).ToString();

    /// <summary>The roomiest of a few places over a hero.</summary>
    Vector2 FreePlace(Vector2 middle)
    {
        var place = Enumerable.Range(0, sectors.x * 2).Select(_ => middle + CalculateSpawnPos(1)).MaxBy(candidate => Room(candidate, numbers));
        numbers.Add((place, Time.Now));
        return place;
    }

    /// <summary>How far the nearest fresh text is. Texts are twice as wide as they are high.</summary>
    static float Room(Vector2 place, List<(Vector2 Place, double Time)> texts)
    {
        texts.RemoveAll(static text => Time.Now - text.Time > Fresh);
        return texts.Count == 0 ? float.MaxValue : texts.Min(text => ((text.Place - place) * new Vector2(0.5f, 1)).Length());
    }

    static EffectDamageText? Take(UIObjectPool pool, Vector2 place)
    {
        if (pool.Get<EffectDamageText>() is not { } text)
            return null;
        text.Transform.Position = new(place, 0);
        text.PlayWithCallback(() => pool.Release(text));
        return text;
    }
}
