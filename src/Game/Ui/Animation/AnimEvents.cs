using Orvane.Engine;

namespace Orvane;

/// <summary>Passes on the named calls of a clip, which may not know any object itself.</summary>
public sealed class AnimEvent : Component
{
    public Signal<string> onEvent { get; } = new();

    public void TriggerEvent(string eventName) => onEvent.Raise(eventName);
}

/// <summary>Turns each name into an event of its own.</summary>
public sealed class AnimEventListener : Component
{
    public sealed class EventData
    {
        public string eventName = "Event";
        public Signal? onEvent = new();
    }

    public EventData[] eventData = [];

    public void OnEvent(string eventName)
    {
        foreach (var entry in eventData)
            if (entry.eventName == eventName)
                entry.onEvent?.Raise();
    }
}

/// <summary>A number that a clip can move and anybody can listen to.</summary>
public sealed class AnimFloat : Component
{
    public static readonly AnimatedProperty Value = new AnimatedProperty<AnimFloat>(static f => f.value, static (f, v) =>
    {
        if (f.value != v)
            f.SetValue(v);
    });

    float m_value;

    public Signal<float> onValueChanged { get; } = new();

    public float value { get => m_value; set => SetValue(value); }

    public void SetValue(float value)
    {
        m_value = value;
        onValueChanged.Raise(value);
    }

    protected override void OnEnabled() => SetValue(m_value);
}

/// <summary>Sets an animator's parameters from events that carry only a name.</summary>
public sealed class AnimTrigger : Component
{
    public Animator? anim;
    public int intValue;
    public float floatValue;
    public bool boolValue;

    Animator? Ready => anim != null && anim.IsInitialized ? anim : null;

    public void SetInt(string paramName) => Ready?.SetInt(paramName, intValue);

    public void SetFloat(string paramName) => Ready?.SetFloat(paramName, floatValue);

    public void SetBool(string paramName) => Ready?.SetBool(paramName, boolValue);

    public void SetTrigger(string triggerName) => Ready?.SetTrigger(triggerName);

    public void UpdateBoolValue(bool boolValue) => this.boolValue = boolValue;
}
