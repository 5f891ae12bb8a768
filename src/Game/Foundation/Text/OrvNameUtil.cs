/*
 * Checks a name against length, space, character and profanity rules and reports the first one
 * broken as a NameStatus. IsNameOk runs the checks and leaves the word search to a RudeWordFilter,
 * whose lists must be loaded first. Until then the answer is UNABLE_TO_CHECK, and asking also
 * subscribes to the filter, so that onInitialized tells the caller when to try again.
 */
using System.Buffers;
using Orvane.Util;

/// <summary>Says what is wrong with a name for a player or a guild before it goes to the server.</summary>
public sealed class OrvNameUtil
{
    public delegate void InitializeDelegate();

    public const int DefaultMinLength = 3;
    public const int DefaultMaxLength = 20;
    public const int DefaultMaxSpaces = 2;

    public enum NameStatus
    {
        OK = 0,
        TOO_LONG = 1,
        TOO_SHORT = 2,
        HAS_SPECIAL_CHAR = 3,
        TOO_MANY_SPACES = 4,
        PROFANITY = 5,
        UNABLE_TO_CHECK = 6,
    }

    static readonly SearchValues<char> specialChars = SearchValues.Create(
        "？（）×￥～【】『』《》，。！\b\t\n<>@!#$%^&*()_+[]{}?:;|'\"\\,./~`-=");

    static readonly string[] fuzzyLists = ["_emoji", "_global", "_names", "english", "spanish", "french", "chinese", "arabic", "korean", "hindi"];

    static readonly string[] exactLists =
    [
        "czech", "danish", "dutch", "finnish", "german", "hungarian", "italian", "japanese", "norwegian",
        "persian", "polish", "portuguese", "russian", "swedish", "swiss", "thai", "turkish",
    ];

    static readonly Lazy<OrvNameUtil> shared = new(static () => new(RudeWordFilter.Shared));

    readonly RudeWordFilter filter;

    public OrvNameUtil(RudeWordFilter filter) => this.filter = filter;

    public static OrvNameUtil instance => shared.Value;

    /// <summary>One of its own for another thread.</summary>
    public static OrvNameUtil Load() => new(RudeWordFilter.LoadShipped());

    /// <summary>The words are there, after somebody asked too early.</summary>
    public event InitializeDelegate? onInitialized;

    public bool IsReady()
    {
        if (filter.IsReady)
            return true;
        // Removing the handler before adding it leaves a single subscription however often
        // somebody asks too early, so one load raises onInitialized once.
        filter.OnReady -= OnBadWordManagerInitialized;
        filter.OnReady += OnBadWordManagerInitialized;
        return false;
    }

    /// <summary>The first thing that is wrong; a limit of 0 is none.</summary>
    public NameStatus IsNameOk(string? name, int minLength = DefaultMinLength, int maxLength = DefaultMaxLength,
        int maxSpaces = DefaultMaxSpaces, bool isCanHaveSpecialChars = false)
    {
        int length = name?.Length ?? 0;
        // The order matters: the length tests accept null as 0, and the fourth test ends the chain
        // for an empty name before anything reads its characters. With the defaults, "a b c d"
        // passes on length 7 but has 3 spaces, so it is TOO_MANY_SPACES. The second profanity pass
        // swaps spaces for joints, which lets the filter read "ab c" as "abc" too.
        return !IsReady() ? NameStatus.UNABLE_TO_CHECK
            : minLength > 0 && length < minLength ? NameStatus.TOO_SHORT
            : maxLength > 0 && length > maxLength ? NameStatus.TOO_LONG
            : name == null || length == 0 ? NameStatus.OK
            : maxSpaces > 0 && CountSpaces(name) > maxSpaces ? NameStatus.TOO_MANY_SPACES
            : !isCanHaveSpecialChars && HasSpecialChar(name) ? NameStatus.HAS_SPECIAL_CHAR
            : IsProfanity(name) || IsProfanity(name.Replace(' ', RudeWordFilter.Joint)) ? NameStatus.PROFANITY
            : NameStatus.OK;
    }

    public static bool HasSpecialChar(string input) => input.AsSpan().ContainsAny(specialChars);

    public static int CountSpaces(string name) => name.AsSpan().Count(' ');

    public bool IsProfanity(string name)
    {
        // IsFuzzy belongs to the filter, which others may share, so it is on only for the lists
        // that accept disguised and stretched words. The exact lists are searched with it off, and
        // it is left off.
        filter.IsFuzzy = true;
        bool isRude = filter.Contains(name, fuzzyLists);
        filter.IsFuzzy = false;
        return isRude || filter.Contains(name, exactLists);
    }

    void OnBadWordManagerInitialized()
    {
        filter.OnReady -= OnBadWordManagerInitialized;
        onInitialized?.Invoke();
    }
}
