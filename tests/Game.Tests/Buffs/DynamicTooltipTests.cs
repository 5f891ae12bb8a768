/*
 * Checks how the keys in an ability's description are replaced by values of its fields, coloured
 * and followed by the gain at the next level. A nested ability maps one key to one field, builds
 * its tooltip and renders it for a hero with known attack. The token list behind such a mapping is
 * also parsed alone, with good and bad input.
 */
using Orvane.Game.Tests.Foundation;
using Orvane.Mordrel.Constants;
using Orvane.Util;
using Orvane.Zarkona.Model;
using static DynamicTooltip;

namespace Orvane.Game.Tests.Buffs;

[Collection(SharedState.Name)]
public class DynamicTooltipTests
{
    sealed class Skill : PlayerAbility
    {
        /// <summary>
        /// Levels count from 1, so level 2 reads 120.
        /// </summary>
        public int[] damage = [100, 120, 140, 160, 180];
        public int[] same = [150, 150, 150, 150, 150];
        public Fix64[] turns = [1, Fix64Util.Percent(150), 2, 2, 2];
        public TileElement element = TileElement.Red;

        public string Show(string field, ValueMode mode, int level, int? next)
        {
            var hero = new Duel()[0];
            hero.attack.baseValue = 41;
            // The mapping has to be in place before the tooltip is created from it.
            abilityDesKeyToName = InitAbilityDesKeyNames("_A1", field, mode);
            var tooltip = OnCreateDynamicTooltip();
            tooltip.SetDescription("_A1");
            return tooltip.ToDynamicString(new(hero, level, next));
        }
    }

    static string Special(string text) => TooltipConstants.ToColorString(text, TooltipConstants.ColorType.Special);
    static string Good(string text) => TooltipConstants.ToColorString(text, TooltipConstants.ColorType.Good);

    /// <summary>
    /// Level 9 is held at the last entry, 180; going to level 1 gives -80, behind a plus sign that
    /// stays. Flat values use attack 41 and round up: 150% is 61.5, shown as 62, and a gain of 8.2
    /// is shown as +9. No next level or no difference leaves the gain empty, and an unknown field
    /// shows its bare name.
    /// </summary>
    public static TheoryData<string, ValueMode, int, int?, string> Values => new()
    {
        { "damage", ValueMode.Percent, 2, 3, Special("120%") + Good(" (+20%)") },
        { "damage", ValueMode.Percent, 2, null, Special("120%") + Good("") },
        { "damage", ValueMode.Simple, 9, 1, Special("180") + Good(" (+-80)") },
        { "same", ValueMode.PercentAtkToFlat, 1, 2, Special("62") + Good("") },
        { "damage", ValueMode.PercentAtkToFlat, 1, 2, Special("41") + Good(" (+9)") },
        { "turns", ValueMode.Simple, 2, 3, Special("1.5") + Good(" (+0.5)") },
        { "unheardOf", ValueMode.Percent, 1, null, "unheardOf" },
    };

    [Theory, MemberData(nameof(Values))]
    public void A_key_becomes_its_value(string field, ValueMode mode, int level, int? next, string text) =>
        Assert.Equal(text, new Skill().Show(field, mode, level, next));

    /// <summary>
    /// A field without a mode gets the simple one.
    /// </summary>
    [Fact]
    public void Keys_are_read_in_order() =>
        Assert.Equal([new("_A1", "damagePct", ValueMode.Percent), new("_B1", "turns", ValueMode.Simple)],
            ParseTokens("_A1", "damagePct", ValueMode.Percent, "_B1", "turns"));

    /// <summary>
    /// The message names the token that was still pending, "x" or "_A1", not the one that broke the
    /// order.
    /// </summary>
    [Theory]
    [InlineData("UnexpectedField: x", "_A1", "x", "y")]
    [InlineData("Unexpected Key: _A1", "_A1", "_B1")]
    [InlineData("Unfulfilled: Key: _A1 fieldName ", "_A1")]
    [InlineData("Unexpected token type: 5", "_A1", 5)]
    public void A_bad_list_is_refused(string message, params object?[] tokens) =>
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => ParseTokens(tokens)).Message);
}
