namespace Orvane.Zarkona.Server.Functions;

[Answers("NameChange")]
sealed class NameChange : PlayerFunction
{
    static readonly OrvNameUtil rules = OrvNameUtil.Load();

    public string newName = "";

    /// <summary>The one function whose errors clients show as they are: this name is no good.</summary>
    protected override void Run()
    {
        string name = newName.Trim();
        OrvNameUtil.NameStatus status;
        lock (rules)
            status = rules.IsNameOk(name);
        if (status != OrvNameUtil.NameStatus.OK)
            throw new CallError("INVALID_NAME_" + status);
        Player.playerName = name;
    }
}
