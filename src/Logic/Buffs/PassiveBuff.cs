/// <summary>What a passive gives: it lasts all battle, cannot be dispelled and sleeps while its bearer is down.</summary>
public abstract class PassiveBuff : SkillBuff
{
    protected PassiveBuff(string text, string icon) : base(text, icon, BenignType.Benign, PERMANENT_TURNS)
    {
        isDispellable = false;
        onDeathAction = OnDeathAction.Disable;
    }
}
