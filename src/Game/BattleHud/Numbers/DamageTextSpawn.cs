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

    /// <summary>A text that is seen, and the hero whose it is, by the place of that one's numbers.</summary>
    /// <param name="Word">None for a number.</param>
    sealed record Shown(EffectDamageText Text, Vector2 Hero, string? Word)
    {
        public int? Siding { get; set; }

        public bool IsOf(Vector2 hero) => Vector2.Distance(hero, Hero) < Touch;
    }

    const DamageFlags Blunted = DamageFlags.Miss | DamageFlags.NoUnit | DamageFlags.Dodge;

    const int Behind = -1;
    const float Touch = 38, StepTime = 0.08f;

    public DamageTextPools damageTextPools;

    /// <summary>Columns and rows of the grid that numbers are scattered over, so that no two hits look the same.</summary>
    public (int x, int y) sectors = (5, 3);

    public Vector2 minMaxX = new(-1, 1), minMaxY = new(-1, 1);

    readonly List<Shown> texts = [];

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
        if (TakeNumber(pool, damageTextPosition) is not { } number)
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
        if (word != "")
            Take(pool, damageTextPosition, typeTextPosition, word)?.InitializeDamageText(word);

        bool WasChangedBy(string reason) =>
            damageContext.GetOriginalDmg() != damageContext.GetDmg() && damageContext.GetConsolidatedDamageLog().Any(entry => entry.Item3 == reason);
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
        foreach (var shown in texts.ToList())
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

    static string HeroMissing(TileElement element, Color color) => new StringParamLoc("Matchboard/HeroMissing",
        [TooltipConstants.ElementToTag(element), StringUtil.ToRichTextColor(element.GetName().ToString(), color)]).ToString();

    EffectDamageText? TakeNumber(UIObjectPool pool, Vector2 hero)
    {
        var text = Take(pool, hero, hero);
        text?.Transform.LocalPosition += new Vector3(CalculateSpawnPos(1), 0);
        return text;
    }

    /// <summary>A hero has room for one large number and one large word. What was there steps aside and shrinks.</summary>
    EffectDamageText? Take(UIObjectPool pool, Vector2 hero, Vector2 place, string? word = null)
    {
        if (pool.Get<EffectDamageText>() is not { } text)
            return null;
        var others = texts.FindAll(shown => shown.IsOf(hero) && (shown.Word == null) == (word == null));
        if (word != null)
            others.FindAll(shown => shown.Word == word).ForEach(Hide);
        if (others.Find(static shown => shown.Siding == null) is { } last)
            StepAside(last, Enumerable.Range(0, others.Count).First(siding => !others.Exists(shown => shown.Siding == siding)));
        var made = new Shown(text, hero, word);
        texts.Add(made);
        text.Transform.Position = new(place, 0);
        text.PlayWithCallback(() =>
        {
            texts.Remove(made);
            Tween.StopAll(text);
            pool.Release(text);
        });
        return text;
    }

    /// <summary>A word that is said again stands right behind the new one, and would be seen double.</summary>
    static void Hide(Shown shown)
    {
        Tween.StopAll(shown.Text);
        (shown.Siding, shown.Text.Transform.LocalScale) = (Behind, default);
    }

    static void StepAside(Shown shown, int siding)
    {
        shown.Siding = siding;
        var (text, label) = (shown.Text, shown.Text.damageText!);
        var (offset, width, letters) = shown.Word == null ? SidingOfNumber(siding) : SidingOfWord(siding);
        var (place, small) = (new Vector3(shown.Hero + offset, 0), new Vector3(Math.Min(letters / label.FontSize, width / label.PreferredWidth)));
        var (from, scale) = (text.Transform.Position, text.Transform.LocalScale);
        Tween.Value(text, 0, 1, StepTime, share =>
            (text.Transform.Position, text.Transform.LocalScale) = (Vector3.Lerp(from, place, share), Vector3.Lerp(scale, small, share)));
    }

    /// <summary>Over the newest number: a pair first, then rows of three. So many find room before they reach what stands above the hero.</summary>
    static (Vector2 Offset, float Width, float Letters) SidingOfNumber(int siding) => siding < 2
        ? (new((siding - 0.5f) * 128, 86), 120, 60)
        : (new((siding - 2) % 3 * 86 - 86, 130 + (siding - 2) / 3 * 34), 80, 40);

    /// <summary>Between the newest number and the newest word.</summary>
    static (Vector2 Offset, float Width, float Letters) SidingOfWord(int siding) => (new((siding % 2 - 0.5f) * 128, -54), 120, 38);
}
