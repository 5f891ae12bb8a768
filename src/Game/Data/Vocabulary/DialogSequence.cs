using Orvane.Mordrel.Localize;

namespace Orvane.UI.MetaUI;

public partial class FloatMessage
{
    public enum Expression
    {
        Neutral = 0,
        Happy = 1,
        Hurry = 2,
    }

    /// <summary>A line in a speech bubble. A duration of 0 or less keeps it there until it is tapped.</summary>
    public record struct Message(StringParamLoc text, float? duration, Expression? expression, int priority)
    {
        public StringParamLoc text = text;
        public float? duration = duration;
        public Expression? expression = expression;
        public int priority = priority;
    }

    public static Message[] ToMessages(float duration, params StringParamLoc[] messages) =>
        Array.ConvertAll(messages, text => new Message(text, duration, null, 100));
}

public partial class UnitSpeechBubble
{
    public enum Position
    {
        Left = 0,
        Right = 1,
    }
}

/// <summary>What one hero says before the next one speaks.</summary>
public sealed class DialogMessage
{
    public string unitTemplateId = null!;
    public UnitSpeechBubble.Position position;
    public FloatMessage.Message[] messages = [];

    /// <summary>Every line stays until it is tapped.</summary>
    public static DialogMessage Create(string unitTemplateId, UnitSpeechBubble.Position position, params StringParamLoc[] msg) =>
        new() { unitTemplateId = unitTemplateId, position = position, messages = FloatMessage.ToMessages(-1, msg) };

    /// <summary>For a hero whose template has a class of its name.</summary>
    public static DialogMessage Create(Type unitDataType, UnitSpeechBubble.Position position, params StringParamLoc[] msg) =>
        unitDataType.IsAssignableTo(typeof(Zarkona.StarUnitData)) ? Create(unitDataType.Name, position, msg)
            : throw new ArgumentException("UnitDataType must be star unit data: " + unitDataType);
}

/// <summary>A talk between heroes.</summary>
public sealed class DialogSequence
{
    public DialogMessage[]? dialogSequence;

    public static DialogSequence Create(params DialogMessage[] sequences) => new() { dialogSequence = sequences };
    public bool IsHaveDialog() => dialogSequence is { Length: > 0 };
}
