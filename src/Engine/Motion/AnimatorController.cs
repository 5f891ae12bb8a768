namespace Orvane.Engine;

public enum AnimatorParameter
{
    Float = 1,
    Int = 3,
    Bool = 4,

    /// <summary>On until a transition takes it.</summary>
    Trigger = 9,
}

/// <summary>States, the clips that they play and the ways between them. Written once, shared by all animators that use it.</summary>
[Shared]
public sealed class AnimatorController
{
    internal readonly Dictionary<string, (AnimatorParameter Type, int Index, float Start)> parameters = [];
    internal readonly List<AnimatorLayer> layers = [];
    internal bool isOrnament;

    public AnimatorController() => Base = Layer("Base Layer");

    public AnimatorLayer Base { get; }

    public IEnumerable<(string Name, AnimatorParameter Type)> Parameters => parameters.Select(p => (p.Key, p.Value.Type));

    public AnimatorLayer Layer(string name)
    {
        var layer = new AnimatorLayer(this, name);
        layers.Add(layer);
        return layer;
    }

    public AnimatorController Float(string name, float start = 0) => Add(name, AnimatorParameter.Float, start);

    public AnimatorController Int(string name, int start = 0) => Add(name, AnimatorParameter.Int, start);

    public AnimatorController Bool(string name, bool start = false) => Add(name, AnimatorParameter.Bool, start ? 1 : 0);

    public AnimatorController Trigger(string name) => Add(name, AnimatorParameter.Trigger, 0);

    /// <summary>While nothing but endless clips are played, what they move is an ornament, which a resting window shows in fewer pictures.</summary>
    public AnimatorController Ornament()
    {
        isOrnament = true;
        return this;
    }

    internal int IndexOf(string parameter) => parameters.TryGetValue(parameter, out var known)
        ? known.Index
        : throw new InvalidOperationException($"An animator controller uses the parameter \"{parameter}\" before it is declared.");

    AnimatorController Add(string name, AnimatorParameter type, float start)
    {
        parameters.Add(name, (type, parameters.Count, start));
        return this;
    }
}

/// <summary>One state machine of a controller; the first state is where it starts.</summary>
[Shared]
public sealed class AnimatorLayer(AnimatorController controller, string name)
{
    internal readonly List<AnimatorState> states = [];

    public string Name => name;

    internal AnimatorController Controller => controller;

    /// <summary>Transitions from here apply whatever the current state is.</summary>
    public AnimatorState Any { get; } = new("Any State", null, "");

    public AnimatorState State(string name, Clip? clip = null, string tag = "")
    {
        var state = new AnimatorState(name, clip, tag) { Layer = this };
        Any.Layer ??= this;
        states.Add(state);
        return state;
    }
}

[Shared]
public sealed class AnimatorState(string name, Clip? clip, string tag)
{
    internal readonly List<AnimatorTransition> transitions = [];
    Action<GameObject>? entered, left;

    public string Name => name;

    public string Tag => tag;

    internal AnimatorLayer? Layer { get; set; }

    internal Clip? Clip => clip;

    /// <summary>Played when the blend parameter is 1; in between both clips mix.</summary>
    internal Clip? Other { get; private set; }

    internal int Blend { get; private set; } = -1;

    internal int TimeFrom { get; private set; } = -1;

    internal int SpeedFrom { get; private set; } = -1;

    internal int OffsetFrom { get; private set; } = -1;

    public event Action<GameObject>? Entered { add => entered += CopyRules.RefuseCaptures(value); remove => entered -= value; }

    public event Action<GameObject>? Left { add => left += CopyRules.RefuseCaptures(value); remove => left -= value; }

    /// <summary>Mixes in a second clip by a parameter from 0 to 1.</summary>
    public AnimatorState BlendTo(Clip other, string parameter)
    {
        (Other, Blend) = (other, Layer!.Controller.IndexOf(parameter));
        return this;
    }

    /// <summary>The clip's place follows a parameter from 0 to 1 instead of the clock.</summary>
    public AnimatorState TimeBy(string parameter)
    {
        TimeFrom = Layer!.Controller.IndexOf(parameter);
        return this;
    }

    public AnimatorState SpeedBy(string parameter)
    {
        SpeedFrom = Layer!.Controller.IndexOf(parameter);
        return this;
    }

    /// <summary>The clip runs ahead of the clock by a share of its length, so that neighbours don't move in step.</summary>
    public AnimatorState OffsetBy(string parameter)
    {
        OffsetFrom = Layer!.Controller.IndexOf(parameter);
        return this;
    }

    /// <summary>A way to another state; it opens at the end of the clip unless conditions are given.</summary>
    public AnimatorTransition To(AnimatorState target, float fade = 0.1f)
    {
        var transition = new AnimatorTransition(Layer!.Controller, target, fade);
        transitions.Add(transition);
        return transition;
    }

    internal void Enter(GameObject owner) => entered?.Invoke(owner);

    internal void Leave(GameObject owner) => left?.Invoke(owner);
}

[Shared]
public sealed class AnimatorTransition(AnimatorController controller, AnimatorState target, float fade)
{
    internal readonly record struct Condition(int Parameter, bool IsTrigger, float AtLeast, float AtMost);

    internal readonly List<Condition> conditions = [];

    internal AnimatorState Target => target;

    internal float Fade => fade;

    internal bool WaitsForEnd { get; private set; }

    internal bool HasTrigger => conditions.Exists(static c => c.IsTrigger);

    /// <summary>Opens when a trigger is fired or a switch is on.</summary>
    public AnimatorTransition When(string parameter, bool isOn = true)
    {
        bool isTrigger = controller.parameters[parameter].Type == AnimatorParameter.Trigger;
        conditions.Add(new(controller.IndexOf(parameter), isTrigger, isOn ? 0.5f : float.MinValue, isOn ? float.MaxValue : 0.49f));
        return this;
    }

    /// <summary>Opens while a number lies between the two.</summary>
    public AnimatorTransition Within(string parameter, float atLeast, float atMost)
    {
        conditions.Add(new(controller.IndexOf(parameter), false, atLeast, atMost));
        return this;
    }

    /// <summary>Also waits until the clip is over.</summary>
    public AnimatorTransition AtEnd()
    {
        WaitsForEnd = true;
        return this;
    }
}
