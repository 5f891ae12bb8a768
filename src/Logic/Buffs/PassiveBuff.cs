/// <summary>What a passive gives: it lasts all battle, cannot be dispelled and sleeps while its bearer is down.</summary>
public abstract class PassiveBuff : SkillBuff
{
    /// <summary>One without a text and an icon is never shown: the hero's page tells of it.</summary>
    protected PassiveBuff(string text = "", string icon = "") : base(text, icon, BenignType.Benign, PERMANENT_TURNS) => OutlastEverything();
}
