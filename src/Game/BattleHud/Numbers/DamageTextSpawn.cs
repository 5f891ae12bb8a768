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

    /// <summary>A text that is seen, and the place that it was asked for at.</summary>
    sealed record Shown(EffectDamageText Text, Vector2 Place)
    {
        public int? Siding { get; set; }

        public bool IsAt(Vector2 place) => Vector2.Distance(place, Place) < LineHeight / 2;
    }

    const DamageFlags Blunted = DamageFlags.Miss | DamageFlags.NoUnit | DamageFlags.Dodge;

    const float LineHeight = 76, StepTime = 0.08f;

    /// <summary>Where a hero's older numbers stand, from its newest, and how large their letters are there.</summary>
    static readonly Vector2[] sidings = [new(-84, 124), new(84, 124), new(-84, 192), new(84, 192), new(-84, 260), new(84, 260)];

    const float SidingLetters = 64;

    public DamageTextPools damageTextPools;

    /// <summary>Columns and rows of the grid that numbers are scattered over, so that no two hits look the same.</summary>
    public (int x, int y) sectors = (5, 3);

    public Vector2 minMaxX = new(-1, 1), minMaxY = new(-1, 1);

    /// <summary>The oldest first.</summary>
    readonly List<Shown> words = [], numbers = [];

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
        if (pool == null)
        {
            OrvDebug.LogWarning("Damage text pool not found", this);
            return;
        }
        if (EffectDamageText.ShownDamage(damageContext) > 0)
            TakeNumber(pool, damageTextPosition)?.InitializeDamageNumber(damageContext, damageFlags);

        string word = damageFlags.HasFlag(DamageFlags.Dodge) ? Word("Dodge")
            : damageFlags.HasFlag(DamageFlags.Miss) ? Word("Miss")
            : isShielded ? Word("Shielded")
            : isSoaked ? Word("Minion")
            : WasChangedBy(DamageContext.DAMAGE_REASON_CRITICAL) ? Word("CriticalFX")
            : isWeak ? Word("Weak")
            : isStrong ? Word("Strong")
            : "";
        if (word != "")
            Say(pool, typeTextPosition, word);

        bool WasChangedBy(string reason) =>
            damageContext.GetOriginalDmg() != damageContext.GetDmg() && damageContext.GetConsolidatedDamageLog().Any(entry => entry.Item3 == reason);
    }

    /// <summary>For tiles that no hero stands behind: said once, by the side that lacks one.</summary>
    public void SpawnFizzle(Vector2 place, IEnumerable<TileElement> elements)
    {
        if (damageTextPools.weakPool is { } pool)
            Say(pool, place, $"{string.Concat(elements.Select(TooltipConstants.ElementToTag))} {Word("NoHero")}");
    }

    public void SpawnHealText(Vector2 damageTextPosition, int heal)
    {
        if (damageTextPools.healPool is { } pool)
            TakeNumber(pool, damageTextPosition)?.InitializeHealNumber(heal, DamageFlags.None);
        else
            OrvDebug.LogWarning("Heal text pool not found", this);
    }

    public void ResetAll()
    {
        foreach (var shown in numbers.Concat(words).ToList())
            shown.Text.Finish();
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

    /// <summary>The tiles of one match say their word once; another word takes its place.</summary>
    void Say(UIObjectPool pool, Vector2 place, string word)
    {
        var standing = words.Find(shown => shown.IsAt(place))?.Text;
        if (standing?.damageText?.Text == word)
            return;
        standing?.Finish();
        Take(pool, place, words)?.InitializeDamageText(word);
    }

    /// <summary>A hero is as wide as one large number. So the one before steps aside and shrinks, and in a crowd the oldest goes.</summary>
    EffectDamageText? TakeNumber(UIObjectPool pool, Vector2 middle)
    {
        var others = numbers.FindAll(shown => shown.IsAt(middle));
        if (others is [.., { Siding: null } last])
        {
            if (others.Count > sidings.Length)
            {
                others[0].Text.Finish();
                others.RemoveAt(0);
            }
            last.Siding = Enumerable.Range(0, sidings.Length).First(siding => !others.Exists(shown => shown.Siding == siding));
            StepAside(last.Text, middle + sidings[last.Siding.Value]);
        }
        var text = Take(pool, middle, numbers);
        text?.Transform.LocalPosition += new Vector3(CalculateSpawnPos(1), 0);
        return text;
    }

    static void StepAside(EffectDamageText text, Vector2 place)
    {
        var (from, scale) = (text.Transform.Position, text.Transform.LocalScale);
        var small = new Vector3(SidingLetters / (text.damageText?.FontSize ?? SidingLetters));
        Tween.Value(text, 0, 1, StepTime, share =>
            (text.Transform.Position, text.Transform.LocalScale) = (Vector3.Lerp(from, new(place, 0), share), Vector3.Lerp(scale, small, share)));
    }

    static EffectDamageText? Take(UIObjectPool pool, Vector2 place, List<Shown> among)
    {
        if (pool.Get<EffectDamageText>() is not { } text)
            return null;
        var shown = new Shown(text, place);
        among.Add(shown);
        text.Transform.Position = new(place, 0);
        text.PlayWithCallback(() =>
        {
            among.Remove(shown);
            Tween.StopAll(text);
            pool.Release(text);
        });
        return text;
    }
}
