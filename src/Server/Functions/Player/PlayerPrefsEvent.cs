using Orvane.Util;

namespace Orvane.Zarkona.Server.Functions;

/// <summary>Settings that follow the player from device to device. Changes come as JSON inside texts.</summary>
[Answers("PlayerPrefsEvent")]
sealed class PlayerPrefsEvent : PlayerFunction
{
    const int MaxLength = 16 << 10;

    [Record("Preferences")]
    sealed class Preferences
    {
        /// <summary>Grows with every save.</summary>
        public int sequence;
        public Dictionary<string, string> values = [];
    }

    public string? dictionaryNew;
    public string? dictionaryModified;
    public string? nameArrayDeleted;

    /// <summary>All changes come in one call.</summary>
    internal override bool TakesLongTexts => true;

    protected override bool IsRead => (dictionaryNew ?? dictionaryModified ?? nameArrayDeleted) == null;

    protected override void Run()
    {
        var own = Own<Preferences>();
        // Answers to saves are kept: with all settings in each, a few letters sent would fill the disk.
        if (IsRead)
            (Reply["playerId"], Reply["dictionary"]) = (Player.uid, own.values);
        else
            Save(own);
        Reply["sequence"] = own.sequence;
    }

    void Save(Preferences own)
    {
        var values = new Dictionary<string, string>(own.values);
        foreach (string? changes in new[] { dictionaryNew, dictionaryModified })
            foreach (var (name, value) in Read<Dictionary<string, string?>>(changes))
                values[name] = value ?? "";
        foreach (string? name in Read<List<string?>>(nameArrayDeleted))
            values.Remove(name ?? "");
        if (values.Sum(pair => pair.Key.Length + pair.Value.Length) > MaxLength)
            return;
        own.values = values;
        own.sequence++;
    }

    static T Read<T>(string? json) where T : new() => json == null ? new() : FullSerializerUtil.Deserialize<T>(json) ?? new();
}
