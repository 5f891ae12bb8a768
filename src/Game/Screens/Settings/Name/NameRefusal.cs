/*
 * Maps the status of a checked name to a localized message, putting in the limit that was broken
 * where there is one.
 */
using Orvane.Mordrel.Constants;
using Orvane.Mordrel.Localize;
using NameStatus = OrvNameUtil.NameStatus;

namespace Orvane.UI.MetaUI.Widgets;

/// <summary>What is wrong with a name, in words for the player.</summary>
public static class NameRefusal
{
    /// <summary>
    /// Pass the limits the name was checked against, or the message quotes the defaults. OK has no
    /// arm and would read as an invalid name, so ask after a refusal.
    /// </summary>
    public static StringParamLoc Of(NameStatus status, int minLength = OrvNameUtil.DefaultMinLength, int maxLength = OrvNameUtil.DefaultMaxLength,
        int maxSpaces = OrvNameUtil.DefaultMaxSpaces) => status switch
        {
            NameStatus.TOO_LONG => new StringParamLoc("PlayerProfile/NameTooLong", [maxLength]),
            NameStatus.TOO_SHORT => new StringParamLoc("PlayerProfile/NameTooShort", [minLength]),
            NameStatus.HAS_SPECIAL_CHAR => "PlayerProfile/NameInvalidChars",
            NameStatus.TOO_MANY_SPACES => new StringParamLoc("PlayerProfile/NameTooManySpaces", [maxSpaces]),
            NameStatus.PROFANITY => "PlayerProfile/NameProfanity",
            _ => new StringParamLoc("PlayerProfile/NameInvalid", TooltipConstants.ColorType.Bad),
        };
}
