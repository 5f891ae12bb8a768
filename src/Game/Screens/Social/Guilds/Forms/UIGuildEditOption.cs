/*
 * Lets a form step back and forth through the values of one guild setting. The generic base finds
 * the current value's place in Options and works out its neighbours from that, with -1 as the
 * place of "any"; a subclass supplies only the ordered values and their names. The trophy setting
 * adds "or less" variants and a check of the chosen number against maxMmr.
 */
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI.Widgets;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>Steps through a fixed row of a guild's options. No value stands for any, and comes before the first.</summary>
public abstract class UIGuildEditOption<T> : UIValueEditOption<T?> where T : struct
{
    /// <summary>
    /// The order here is the order of the steps. The array must not be empty, since the default is
    /// its first element.
    /// </summary>
    protected abstract T[] Options { get; }

    /// <summary>
    /// A value missing from Options also gives -1, such as an "or less" choice once allowLessThan
    /// is off.
    /// </summary>
    int Index => value is { } option ? Array.IndexOf(Options, option) : -1;

    public override bool IsShowAnyForValue(T? option) => option == null;
    /// <summary>
    /// From the first option one can step back only where "any" is supported: 0 &gt; -1 holds, 0
    /// &gt; 0 does not.
    /// </summary>
    public override bool IsHavePrevValue() => Index > (supportAnyValue ? -1 : 0);
    public override T? GetPrevValue() => Index > 0 ? Options[Index - 1] : null;
    /// <summary>
    /// From "any" the next place is -1 + 1 = 0, the first option.
    /// </summary>
    public override bool IsHaveNextValue() => Index < Options.Length - 1;
    public override T? GetNextValue() => IsHaveNextValue() ? Options[Index + 1] : null;
    public override T? GetDefaultOptionValue() => Options[0];
    public override string OptionToDisplayString(T? option) => option is { } chosen ? NameOf(chosen) : base.OptionToDisplayString(option);

    protected abstract string NameOf(T option);
}

public sealed class UIGuildEditOptionInvMode : UIGuildEditOption<GuildInvMode>
{
    protected override GuildInvMode[] Options => Enum.GetValues<GuildInvMode>();

    protected override string NameOf(GuildInvMode option) => GetGuildInvModeDisplayName(option);
}

public sealed class UIGuildEditOptionRegion : UIGuildEditOption<GuildRegions>
{
    protected override GuildRegions[] Options => Enum.GetValues<GuildRegions>();

    protected override string NameOf(GuildRegions option) => GetGuildRegionDisplayName(option);
}

public sealed class UIGuildEditOptionMinTrophy : UIGuildEditOption<GuildMinTrophyFilter>
{
    /// <summary>Anything higher is warned of.</summary>
    public int maxMmr { get; set; }

    /// <summary>Each step but the lowest is followed by "or less".</summary>
    public bool allowLessThan { get; set; }

    /// <summary>
    /// Takes the steps in enum order, each plain and then as "or less", and filters. With
    /// allowLessThan, steps 0, A, B become 0, A, A or less, B, B or less; without it, 0, A, B.
    /// </summary>
    protected override GuildMinTrophyFilter[] Options =>
    [
        .. Enum.GetValues<GuildMinTrophies>().SelectMany(static step => (GuildMinTrophyFilter[])[new(step, false), new(step, true)])
            .Where(option => !option.isLessThan || allowLessThan && option.minTrophy != GuildMinTrophies.MMR_0),
    ];

    /// <summary>
    /// "Any" counts as 0, and "or less" counts as its plain number.
    /// </summary>
    public int GetCurValueInt() => value is { } option ? ToGuildMinTrophyInt(option.minTrophy) : 0;

    public override bool Validate()
    {
        bool isValid = GetCurValueInt() <= maxMmr;
        SetWarning(isValid ? null : ((StringParamLoc)"Guild/Errors/NotEnoughTrophies").ToString());
        return isValid;
    }

    protected override void OnValueChanged(GuildMinTrophyFilter? oldValue, GuildMinTrophyFilter? newValue)
    {
        base.OnValueChanged(oldValue, newValue);
        // The result is dropped; the call can matter only for what it does on the way.
        IsValid();
    }

    protected override string NameOf(GuildMinTrophyFilter option)
    {
        string number = ToGuildMinTrophyInt(option.minTrophy).ToString("N0", System.Globalization.CultureInfo.CurrentCulture);
        return option.isLessThan ? new StringParamLoc("Common/NumOrLess", (object?[])[number]).ToString() : number;
    }
}
