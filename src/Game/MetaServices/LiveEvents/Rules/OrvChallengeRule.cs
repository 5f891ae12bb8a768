using System.Globalization;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.LiveEvents;

/// <summary>One way to earn an event's points. A rule holds its numbers and describes itself; the counting is the server's.</summary>
public abstract class OrvChallengeRule
{
    public enum DefenseType { None = 0, Heal = 1, Shield = 2, Minion = 3 }

    public enum PointsMode { PerAction = 0, PerArenaTier = 1 }

    /// <summary>The name of its class, under which a battle's report lists its points.</summary>
    public string id;
    public bool isNeedFreeChestSlot;
    /// <summary>What they mean is up to the kind of rule.</summary>
    public int[] points;
    public Dictionary<string, string?> values = [];

    protected OrvChallengeRule(bool isNeedFreeChestSlot, params int[] points) =>
        (id, this.isNeedFreeChestSlot, this.points) = (GetType().Name, isNeedFreeChestSlot, points);

    public abstract StringParamLoc GetDescription();

    /// <summary>Stands beside the points that a battle has earned.</summary>
    public virtual StringParamLoc GetDescriptionShort() => "";

    public abstract StringParamLoc GetPointsDescription();

    /// <summary>Empty when there is nothing more to say.</summary>
    public virtual StringParamLoc GetExplainDescription() => "";

    /// <summary>The heroes whom it names.</summary>
    public virtual List<string>? GetUnitTemplateIds() => null;

    public virtual string ToCodeString() => $"new {GetType().Name}()";

    public override string ToString() =>
        GetType().FullName + (values.Count == 0 ? "" : $" ({string.Concat(values.Select(static pair => $"{pair.Key}: {pair.Value},"))})");

    /// <summary>-1 for what is missing or no number.</summary>
    public int GetInt(string key) => int.TryParse(GetText(key), CultureInfo.InvariantCulture, out int number) ? number : -1;

    public TileElement GetElement(string key) => Enum.TryParse(GetText(key), ignoreCase: true, out TileElement element) ? element : TileElement.None;

    public DefenseType GetDefenseType(string key) => GetText(key) is { } name ? Enum.Parse<DefenseType>(name, ignoreCase: true) : DefenseType.None;

    protected static StringParamLoc Words(string term, params object?[] parameters) => new("LiveEvents/" + term, parameters);

    protected static StringParamLoc Range(int least, int most) => new("{0}-{1}", new object?[] { least, most });

    protected static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    protected string? GetText(string key) => values.GetValueOrDefault(key);

    protected string IconOf(string key) => LocalizeUtil.TileElementToIcon(GetElement(key));

    protected string NameOf(string key) =>
        Mordrel.Constants.TooltipConstants.ToColorString(LocalizeUtil.TileElementToLocalizedString(GetElement(key)), GetElement(key));
}
