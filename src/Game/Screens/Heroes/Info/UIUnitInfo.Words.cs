using Orvane.Engine.Text;
using Orvane.Zarkona;
using Orvane.Zarkona.Localize;
using Orvane.Zarkona.Skins;

namespace Orvane.UI.MetaUI;

/// <summary>The hero's name, or that of the skin it wears.</summary>
public sealed class UIUnitInfoName : UIUnitInfo
{
    public Label? nameText;

    protected override void OnUnitChanged() => nameText?.Text = Hero?.GetUnitName() ?? "";

    protected override void OnSkinChanged()
    {
        if (Hero is { } hero)
            nameText?.Text = SkinData.GetSkinDataById(m_skinId)?.skinName.ToString() ?? hero.GetUnitName();
    }
}

/// <summary>What is said of the hero; hidden when that is nothing.</summary>
public sealed class UIUnitInfoDescription : UIUnitInfo
{
    public Label descriptionText = null!;

    protected override void OnUnitChanged()
    {
        descriptionText.Text = Hero?.GetDescription() ?? "";
        SetEnabled(descriptionText.Text.Length > 0);
    }
}

/// <summary>One of the hero's abilities, with its numbers at the hero's level; hidden for a hero without it.</summary>
public abstract class UIUnitInfoAbility : UIUnitInfo
{
    public Label? nameText, descripText;

    /// <summary>Adds what the hero's next level brings.</summary>
    public bool isShowNextLevelDiff;

    protected abstract int Slot { get; }

    protected abstract void Show(PlayerAbility ability, int abilityLevel);

    protected override void OnUnitChanged()
    {
        var ability = m_unitData?.GetAbility(Slot);
        SetEnabled(ability != null);
        if (ability == null || m_unitData is not { } unit || Hero is not { } hero)
            return;
        // The template is asked, since an owned hero answers only for its own level.
        int level = hero.GetAbilityLevel(unit.GetLevel(), Slot);
        int? next = isShowNextLevelDiff ? hero.GetAbilityLevel(unit.GetLevel() + 1, Slot) : null;
        nameText?.Text = ability.GetName();
        descripText?.Text = ability.CreateDynamicTooltip().ToDynamicString(new(unit, level, next));
        Show(ability, level);
    }
}

public sealed class UIUnitInfoActiveSkill : UIUnitInfoAbility
{
    public Label? titleText;
    public UITextInt? rankText;

    protected override int Slot => PlayerUnitData.ABILITY_SLOT_ACTIVE;

    protected override void Show(PlayerAbility ability, int abilityLevel)
    {
        titleText?.Text = ScriptLocalization.Get("HeroInfo/Active Skill Tab");
        rankText?.value = abilityLevel;
    }
}

public sealed class UIUnitInfoSkills : UIUnitInfoAbility
{
    public int skillSlot;
    public Label? typeText, rechargeSpeedText;
    public UITextInt? levelText;

    public UIUnitInfoSkills() => isShowNextLevelDiff = true;

    protected override int Slot => skillSlot;

    protected override void Show(PlayerAbility ability, int abilityLevel)
    {
        typeText?.Text = skillSlot == PlayerUnitData.ABILITY_SLOT_PASSIVE ? ScriptLocalization.Word.PassiveSkill : ScriptLocalization.Word.ActiveSkill;
        levelText?.value = abilityLevel;
        rechargeSpeedText?.Text = ability.GetRechargeSpeedName() ?? "";
    }
}
