namespace Orvane.Engine;

/// <summary>
/// Plays an <see cref="AnimatorController"/> on an object: keeps its parameters, walks its states and writes what their
/// clips say. Properties that the current state leaves alone return to their rest. Parameters that don't exist are ignored.
/// When its object is switched off and on again, everything begins anew.
/// </summary>
public sealed class Animator : Component, IOrnament
{
    sealed class Binding(AnimatedProperty property, Component target)
    {
        public readonly AnimatedProperty Property = property;
        public readonly Component Target = target;
        public float Rest, Value, Written = float.NaN;

        /// <summary>What the property held after the last pose.</summary>
        public float Seen;

        /// <summary>Nothing written yet: whoever made the object may still put it somewhere.</summary>
        public bool IsFresh => float.IsNaN(Written);

        /// <summary>A layout, or whoever else places the object, has given it another place since.</summary>
        public bool WasMoved => Property.IsPlacement && Property.Read(Target) != Seen;
    }

    /// <summary>Where a layer stands: its state, and the one it still fades out of.</summary>
    struct Playing
    {
        public AnimatorState? State, Previous;
        public double Time, PreviousTime;
        public float Fade, FadeLength;
    }

    static readonly List<Animator> active = [];
    static int layoutVersion;

    AnimatorController? controller;
    [NotCopied] Binding[]? bindings;
    [NotCopied] Dictionary<Clip, int[]>? tracksOf;
    [NotCopied] float[]? values;
    [NotCopied] Playing[]? layers;
    [NotCopied] bool isShown;

    public float Speed { get; set; } = 1;

    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            controller = value;
            Rebind();
        }
    }

    public bool IsInitialized => bindings != null;

    public IReadOnlyList<AnimatorLayer> Layers => controller?.layers ?? [];

    /// <summary>Exact in name and kind; none while the object sleeps.</summary>
    public bool Has(string parameter, AnimatorParameter type) =>
        IsInitialized && controller!.parameters.TryGetValue(parameter, out var known) && known.Type == type;

    public void SetFloat(string parameter, float value) => Set(parameter, AnimatorParameter.Float, value);

    public void SetInt(string parameter, int value) => Set(parameter, AnimatorParameter.Int, value);

    public void SetBool(string parameter, bool value) => Set(parameter, AnimatorParameter.Bool, value ? 1 : 0);

    public void SetTrigger(string parameter) => Set(parameter, AnimatorParameter.Trigger, 1);

    public void ResetTrigger(string parameter) => Set(parameter, AnimatorParameter.Trigger, 0);

    public float GetFloat(string parameter) => IsInitialized && controller!.parameters.TryGetValue(parameter, out var known) ? values![known.Index] : 0;

    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    public string CurrentState(int layer = 0) => layers?[layer].State?.Name ?? "";

    public string CurrentTag(int layer = 0) => layers?[layer].State?.Tag ?? "";

    /// <summary>Seconds that the current state's clip takes.</summary>
    public float CurrentLength(int layer = 0) => layers?[layer].State?.Clip?.Length ?? 0;

    /// <summary>How far the current state is, in whole clips.</summary>
    public float CurrentProgress(int layer = 0) => layers is null ? 0 : (float)(layers[layer].Time / Math.Max(CurrentLength(layer), 1e-6f));

    /// <summary>Goes to a state at once, from a share of its clip. A layer's name and a dot may stand before it.</summary>
    public void Play(string state, int layer = 0, float from = 0)
    {
        Bind();
        if (layers is null)
            return;
        var wanted = state.AsSpan(state.LastIndexOf('.') + 1);
        foreach (var candidate in controller!.layers[layer].states)
            if (wanted.SequenceEqual(candidate.Name))
            {
                Enter(ref layers[layer], candidate, 0);
                layers[layer].Time = from * CurrentLength(layer);
                return;
            }
        WrongName.Report("animator state", state, this);
    }

    /// <summary>Forgets what it found below, for example after the object was hung somewhere else or got other children.</summary>
    public void Rebind()
    {
        ResetPose();
        bindings = null;
        if (GameObject is { IsActive: true })
            Bind();
    }

    /// <summary>Puts everything back as it was before the first clip.</summary>
    public void ResetPose()
    {
        foreach (var binding in bindings ?? [])
            // A clip that switched its own object off meant it.
            if (binding.Target != null && !binding.IsFresh && (binding.Property != AnimatedProperty.Active || binding.Target != Transform))
            {
                if (!binding.WasMoved)
                    binding.Property.Write(binding.Target, binding.Rest);
                binding.Written = float.NaN;
            }
    }

    /// <summary>Plays this much time now.</summary>
    public void Advance(float seconds)
    {
        Bind();
        if (bindings is not { } current)
            return;
        isShown = true;
        for (int i = 0; i < layers!.Length; i++)
        {
            Step(ref layers[i], controller!.layers[i], seconds);
            // A call on the way may have switched the object off or changed the controller.
            if (!ReferenceEquals(bindings, current))
                return;
        }
        Pose(current);
    }

    /// <summary>While a clip is played round and round, and nothing beside it that ends.</summary>
    bool IOrnament.IsForShow
    {
        get
        {
            bool isGoingRound = false;
            if (!isShown || controller is not { isOrnament: true })
                return false;
            foreach (ref readonly var layer in layers.AsSpan())
            {
                var clip = layer.State!.Clip;
                if (layer.Previous != null || clip is { IsLooping: false } && layer.Time < clip.Length)
                    return false;
                isGoingRound |= clip is { IsLooping: true };
            }
            return isGoingRound;
        }
    }

    void Pose(Binding[] current)
    {
        foreach (var binding in current)
        {
            if (binding.Target != null && (binding.IsFresh || binding.WasMoved))
                (binding.Rest, binding.Written) = (binding.Property.Read(binding.Target), float.NaN);
            binding.Value = binding.Rest;
        }
        foreach (ref var layer in layers.AsSpan())
        {
            if (layer.Previous != null)
                Add(layer.Previous, layer.PreviousTime, 1 - layer.Fade);
            Add(layer.State!, layer.Time, layer.Previous != null ? layer.Fade : 1);
        }
        foreach (var binding in current)
            if (binding.Value != binding.Written && binding.Target != null)
            {
                binding.Property.Write(binding.Target, binding.Written = binding.Value);
                if (binding.Property.IsPlacement)
                    binding.Seen = binding.Property.Read(binding.Target);
                Hook.Animated(binding.Target);
            }
    }

    protected override void OnEnabled()
    {
        Speed = 1;
        Bind();
        active.Add(this);
    }

    protected override void OnDisabled()
    {
        active.Remove(this);
        isShown = false;
    }

    internal override void OnObjectOff() => Rebind();

    internal static void StepAll()
    {
        for (int i = active.Count - 1; i >= 0; i--)
            if (i < active.Count)
                active[i].TryAdvance(Time.Delta * active[i].Speed);
    }

    /// <summary>Those that woke late in the frame take their first pose before they are seen.</summary>
    internal static void ShowNew()
    {
        for (int i = active.Count - 1; i >= 0; i--)
            if (i < active.Count && !active[i].isShown)
                active[i].TryAdvance(0);
    }

    /// <summary>What a layout has just put in its place is not seen there for a frame without its pose.</summary>
    internal static void FollowLayout()
    {
        if (layoutVersion == LayoutPass.Version)
            return;
        layoutVersion = LayoutPass.Version;
        for (int i = active.Count - 1; i >= 0; i--)
            if (i < active.Count && active[i].bindings is { } current)
                active[i].Pose(current);
    }

    void TryAdvance(float seconds)
    {
        try
        {
            Advance(seconds);
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    void Set(string parameter, AnimatorParameter type, float value)
    {
        Bind();
        if (values != null && controller!.parameters.TryGetValue(parameter, out var known) && known.Type == type)
            values[known.Index] = value;
    }

    void Bind()
    {
        if (bindings == null && controller is not null && GameObject is { IsActive: true })
            FindTargets();
    }

    /// <summary>Finds the objects that the clips name, and notes how they are at rest.</summary>
    void FindTargets()
    {
        var found = new List<Binding>();
        var known = new Dictionary<(string, AnimatedProperty), int>();
        tracksOf = [];
        foreach (var layer in controller!.layers)
            foreach (var state in layer.states)
            {
                Bind(state.Clip);
                Bind(state.Other);
            }
        bindings = [.. found];
        values = new float[controller.parameters.Count];
        foreach (var parameter in controller.parameters.Values)
            values[parameter.Index] = parameter.Start;
        layers = new Playing[controller.layers.Count];
        for (int i = 0; i < layers.Length; i++)
        {
            var states = controller.layers[i].states;
            if (states.Count == 0)
                states.Add(new AnimatorState("Idle", null, ""));
            Enter(ref layers[i], states[0], 0);
        }

        void Bind(Clip? clip)
        {
            if (clip is null || tracksOf.ContainsKey(clip))
                return;
            tracksOf[clip] = clip.tracks.ConvertAll(track =>
            {
                if (known.TryGetValue((track.Path, track.Property), out int index))
                    return index;
                var owner = track.Path == "" ? GameObject : GameObject.Find(track.Path);
                if (owner is null || track.Property.Find(owner) is not { } target)
                {
                    WrongName.Report(owner is null ? "object for a track" : $"{track.Property.Holder.Name} for a track on the object", track.Path, this);
                    return known[(track.Path, track.Property)] = -1;
                }
                found.Add(new Binding(track.Property, target));
                return known[(track.Path, track.Property)] = found.Count - 1;
            }).ToArray();
        }
    }

    void Step(ref Playing layer, AnimatorLayer rules, float seconds)
    {
        var state = layer.State!;
        float pace = state.SpeedFrom >= 0 ? values![state.SpeedFrom] : 1;
        double before = layer.Time;
        layer.Time = state.TimeFrom >= 0 ? values![state.TimeFrom] * (state.Clip?.Length ?? 0) : layer.Time + seconds * pace;
        if (layer.Previous != null)
        {
            layer.PreviousTime += seconds;
            layer.Fade += layer.FadeLength > 0 ? seconds / layer.FadeLength : 1;
            if (layer.Fade >= 1)
                layer.Previous = null;
        }
        if (state.Clip is { events.Count: > 0 } clip)
            Fire(clip, before, layer.Time);
        if (!IsInitialized || !ReferenceEquals(layer.State, state))
            return;
        // A trigger plays the state that is on once more; a switch that stays on does not.
        var way = Choose(rules.Any, ref layer);
        if (way == null || ReferenceEquals(way.Target, state) && !way.HasTrigger)
            way = Choose(state, ref layer);
        if (way == null)
            return;
        Take(way);
        Enter(ref layer, way.Target, way.Fade);
    }

    void Fire(Clip clip, double from, double to)
    {
        foreach (var moment in clip.events)
        {
            double time = moment.Time;
            if (clip.IsLooping && clip.Length > 0)
                time += Math.Ceiling((from - time) / clip.Length) * clip.Length;
            if (time >= from && time < to)
                moment.Call(GameObject);
        }
    }

    AnimatorTransition? Choose(AnimatorState state, ref Playing layer)
    {
        foreach (var way in state.transitions)
        {
            bool isOpen = !(way.WaitsForEnd || way.conditions.Count == 0) || layer.Time >= (layer.State!.Clip?.Length ?? 0);
            foreach (var condition in way.conditions)
                isOpen &= values![condition.Parameter] >= condition.AtLeast && values[condition.Parameter] <= condition.AtMost;
            if (isOpen)
                return way;
        }
        return null;
    }

    void Take(AnimatorTransition way)
    {
        foreach (var condition in way.conditions)
            if (condition.IsTrigger)
                values![condition.Parameter] = 0;
    }

    void Enter(ref Playing layer, AnimatorState state, float fade)
    {
        var old = layer.State;
        layer.Previous = fade > 0 ? old : null;
        layer.PreviousTime = layer.Time;
        (layer.State, layer.Time, layer.Fade, layer.FadeLength) = (state, 0, 0, fade);
        old?.Leave(GameObject);
        state.Enter(GameObject);
    }

    // Everything is added up as a difference from rest: fades, blends and layers are then nothing but weights.
    void Add(AnimatorState state, double time, float weight)
    {
        float blend = state.Blend >= 0 ? Math.Clamp(values![state.Blend], 0, 1) : 0;
        if (state.OffsetFrom >= 0)
            time += values![state.OffsetFrom] * (state.Clip?.Length ?? 0);
        if (state.Clip is { } clip)
            Add(clip, time, weight * (1 - blend));
        if (blend > 0)
            Add(state.Other!, time, weight * blend);
    }

    void Add(Clip clip, double time, float weight)
    {
        var indexes = tracksOf![clip];
        float at = clip.IsLooping && clip.Length > 0 ? (float)(time % clip.Length) : (float)Math.Min(time, clip.Length);
        for (int i = 0; i < indexes.Length; i++)
        {
            if (indexes[i] < 0)
                continue;
            var track = clip.tracks[i];
            var binding = bindings![indexes[i]];
            float value = track.Curve.At(at);
            if (track.Parameter is { } name)
                value *= GetFloat(name);
            binding.Value += (track.Property.Meet(binding.Rest, value) - binding.Rest) * weight;
        }
    }
}
