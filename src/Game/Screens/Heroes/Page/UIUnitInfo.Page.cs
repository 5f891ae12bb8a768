/*
 * Fills the labels of a hero panel when its unit changes. One component paints the ground in the
 * element's colours and names the element, the rarity and the finding place; the other looks ahead
 * for the hero level at which an ability next improves. Both take the hero from their base class
 * and skip labels that are not set. The second reads the description standing in its label before
 * replacing it, so that text must be there when Show runs.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.UI.MetaUI;

/// <summary>Where a hero belongs: the ground and the name of its element, its rarity, and for one that nobody has, where it is found.</summary>
public sealed class UIUnitInfoOrigin : UIUnitInfo
{
    public Shade? ground;
    public Label? elementText, rarityText, whereText;

    protected override void OnUnitChanged()
    {
        // With no hero the labels keep what they last showed.
        if (Hero is not { } hero)
            return;
        if (ground != null)
            (ground.Top, ground.Bottom) = GroundOf(hero.element);
        elementText?.Text = ScriptLocalization.Get($"TileElement/{hero.element}");
        rarityText?.Text = ScriptLocalization.Get($"Rarity/Tier{hero.tier.ToStarLevel()}");
        rarityText?.Color = StarUnitData.GetTierColor(hero.tier);
        whereText?.Text = OwnedHero == null ? UICollectionUnitShardView.WhereFound(hero.unitID, "HeroInfo/FoundFrom") : "";
    }

    /// <summary>
    /// An element without an arm of its own gets the last pair.
    /// </summary>
    static Quilting GroundOf(TileElement element) => element switch
    {
        TileElement.Red => Quilting.Of(0xE0503E, 0x34124E),
        TileElement.Green => Quilting.Of(0x2FA858, 0x12264E),
        TileElement.Yellow => Quilting.Of(0xE09A1E, 0x3A1A4E),
        TileElement.Purple => Quilting.Of(0x9A4AE0, 0x22145A),
        _ => Quilting.Of(0x2F8FE8, 0x1B1A5E),
    };
}

/// <summary>What an ability does now, with what its next step adds in green, and the hero's level at which that comes.</summary>
public sealed class UIUnitInfoSkillOutlook : UIUnitInfoAbility
{
    public int skillSlot;
    public Label? rankText, outlookText, speedText;

    protected override int Slot => skillSlot;

    protected override void Show(PlayerAbility ability, int abilityLevel)
    {
        var hero = Hero!;
        // Climbs to the first hero level with another ability level. At hero level 10, with an
        // ability that stays at 2 until level 14, step passes 11, 12 and 13 and stops at 14. With
        // nothing more to gain it ends one past the maximum.
        int step = m_unitData!.GetLevel() + 1;
        while (step <= hero.GetMaxLevel() && hero.GetAbilityLevel(step, Slot) == abilityLevel)
            step++;

        // Kept for comparison: when the text for both levels reads the same, or no later step
        // exists, the outlook is left blank.
        string now = descripText?.Text ?? "";
        if (step <= hero.GetMaxLevel())
            descripText?.Text = ability.CreateDynamicTooltip().ToDynamicString(new(m_unitData, abilityLevel, hero.GetAbilityLevel(step, Slot)));
        outlookText?.Text = (descripText?.Text ?? "") == now ? "" : Words("HeroInfo/GainAtLevel", $"{step}");
        rankText?.Text = Words(Slot == PlayerUnitData.ABILITY_SLOT_ACTIVE ? "HeroInfo/SkillLevel" : "HeroInfo/PassiveLevel", $"{abilityLevel}");
        speedText?.Text = Words("HeroInfo/Speed", ability.GetRechargeSpeedName() ?? "");
    }

    static string Words(string term, string value) => new StringParamLoc(term, [value]).ToString();
}
