/*
 * Searches the templates and components for names that lead nowhere and for state that copies
 * would share. Reflection supplies the cases, so a new template or component is covered without a
 * change here. Complaints from the engine gather in a LogEar, which the template test also fills
 * with what SharedByMistake finds, and the list must be empty at the end. SharedByMistake copies a
 * template and walks both object graphs in step, through Walk and Compare, which call each other.
 */
using System.Reflection;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.Desktop;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Localize;

namespace Orvane.Game.Tests;

/// <summary>Every template is built, copied, lives for a moment and goes; no component leaves its copies something to fight over.</summary>
[Collection(SharedState.Name)]
public sealed class TemplateTests : IDisposable
{
    readonly LogEar complaints;

    public TemplateTests()
    {
        if (Bundles.Get("audio/main") is { } sounds)
            AudioMixer.Shared.Load(sounds);
        // The ear is opened before the host registers, so that complaints from the registration
        // are heard too.
        complaints = LogEar.ForErrorsAndWrongNames();
        GameHost.Register();
    }

    public void Dispose() => complaints.Dispose();

    /// <summary>
    /// One method may carry several Template attributes and then gives a case for each. Non-public
    /// methods count as well.
    /// </summary>
    public static IEnumerable<object[]> All =>
        from type in typeof(Build).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        from template in method.GetCustomAttributes<TemplateAttribute>()
        select new object[] { template.Bundle, template.Asset };

    /// <summary>
    /// The tests below create these types by reflection, so abstract types, open generics and those
    /// without a public parameterless constructor are left out.
    /// </summary>
    static IEnumerable<Type> Components =>
        from type in typeof(Build).Assembly.GetTypes().Concat(typeof(Component).Assembly.GetTypes())
        where type.IsAssignableTo(typeof(Component)) && !type.IsAssignableTo(typeof(Transform))
        where type is { IsAbstract: false, ContainsGenericParameters: false } && type.GetConstructor([]) != null
        select type;

    [Theory, MemberData(nameof(All))]
    public void Lives_and_goes_without_an_error_or_a_wrong_name(string bundle, string asset)
    {
        var stage = GameObject.WithRect("stage");
        stage.AddComponent<Canvas>();
        var template = Templates.Get(bundle, asset)!;
        // Compared before the stage copy is made and time runs, so that only what the template was
        // built with is judged.
        complaints.Heard.AddRange(SharedByMistake(template));
        var copy = template.Copy(stage.Transform);
        // Also what starts hidden has clips, pictures and terms to get wrong.
        foreach (var part in PartsOf(copy).OfType<Animator>())
            for (var at = part.Transform; at is not null; at = at.Parent)
                at.GameObject.SetActive(true);
        copy.SetActive(true);
        FrameLoop.Run(0.5);
        // The picture itself is thrown away; it is drawn so that faults that show only in drawing
        // are heard.
        using (Stage.Snapshot(90, 160)) { }
        // The copy may have ended its own life in that half second. If not, it is copied again,
        // because one that has been running holds state that the fresh template lacked.
        if (copy != null)
            copy.Copy(stage.Transform);
        FrameLoop.Run(0.1);
        stage.DestroyNow();
        Assert.True(complaints.Heard.Count == 0, string.Join("\n", complaints.Heard.Distinct()));
    }

    [Fact]
    public void No_component_starts_with_something_that_its_copies_would_share()
    {
        var shared = from type in Components
                     from field in SharedByMistake(Templates.Build(() => GameObject.WithRect(type.Name).AddComponent(type).GameObject))
                     select field;
        Assert.Equal("", string.Join("\n", shared));
    }

    /// <summary>
    /// A field marked NotCopied does not reach the copies, so a value set by an initialiser would
    /// exist in the first object only. Null and the default of a value type pass: an int that
    /// starts at 0 is fine, one that starts at 1 is reported.
    /// </summary>
    [Fact]
    public void What_is_not_copied_has_no_start_value_for_copies_to_lack()
    {
        var started = from type in Components
                      from field in FieldsOf(type)
                      where field.IsDefined(typeof(NotCopiedAttribute))
                      let start = field.GetValue(Activator.CreateInstance(type))
                      where start != null && !(field.FieldType.IsValueType && start.Equals(Activator.CreateInstance(field.FieldType)))
                      select $"{field.DeclaringType!.Name}.{field.Name}";
        // A field of a base class turns up once for each type that inherits it, hence Distinct.
        Assert.Equal("", string.Join("\n", started.Distinct()));
    }

    [Fact]
    public void Wrong_names_of_all_kinds_are_heard()
    {
        Look.Piece("Nothing");
        AudioMixer.Shared.Play("Nothing");
        LocalizationTable.Translate("Word/Nothing");
        Templates.Get("ui/kit/prefabs", "Nothing");
        var controller = new AnimatorController();
        controller.Base.State("Idle", new Clip(1).Move("Nothing", AnimatedProperty.X, Curve.Linear()).Move("", AnimatedProperty.Alpha, Curve.Linear()));
        var animator = new GameObject("animated").AddComponent<Animator>(a => a.Controller = controller);
        animator.Play("Nothing");
        animator.GameObject.DestroyNow();
        // Four come from the lookups and three from the animator, with its two tracks and the
        // unknown state. The exact count also catches a complaint that is made twice.
        Assert.Equal(7, complaints.Heard.Count);
    }

    static List<Component> PartsOf(GameObject top)
    {
        var parts = new List<Component>();
        // Inactive parts are included, and the order has to be the same for a template and its
        // copy, because SharedByMistake pairs them by position.
        top.GetComponentsInChildren(parts, includeInactive: true);
        return parts;
    }

    /// <summary>Walks a template and a copy side by side, and names each field through which both hold one object that can change.</summary>
    static List<string> SharedByMistake(GameObject template)
    {
        // Objects already met are recognised by reference, not by Equals. This ends the walk on
        // cycles and keeps equal but separate objects apart.
        var (found, seen) = (new List<string>(), new HashSet<object>(ReferenceEqualityComparer.Instance));
        foreach (var (one, other) in PartsOf(template).Zip(PartsOf(Templates.Build(() => template.Copy()))).Where(pair => pair.First is not Transform))
            Walk(one, other, one.GetType().Name);
        return found;

        // Lists and dictionaries need no case of their own, since their private arrays are reached
        // as fields.
        void Walk(object one, object other, string path)
        {
            if (one is Array items)
                foreach (var (a, b) in items.Cast<object>().Zip(((Array)other).Cast<object>()))
                    Compare(a, b, path + "[]");
            foreach (var field in FieldsOf(one.GetType()).Where(f => !f.IsDefined(typeof(SharedAttribute))))
                Compare(field.GetValue(one), field.GetValue(other), $"{path}.{field.Name}");
        }

        // A shared object is reported if it is an array or has a field that can be set. One with
        // only readonly fields is not, but is still walked against itself, so a list inside it is
        // found. Structs arrive in separate boxes and are therefore walked too. An ICopied that is
        // not shared is not looked into.
        void Compare(object? one, object? other, string path)
        {
            if (one is null || other?.GetType() != one.GetType() || IsHarmless(one) || !seen.Add(one))
                return;
            if (ReferenceEquals(one, other) && (one is Array || FieldsOf(one.GetType()).Any(f => !f.IsInitOnly)))
                found.Add($"{path} ({one.GetType().Name}) is one object in all copies: mark it [NotCopied] and make it on first use, or mark it [Shared].");
            else if (one is not ICopied)
                Walk(one, other, path);
        }
    }

    /// <summary>
    /// An empty array has nothing that could change. Engine objects are not followed, and the
    /// Shared mark counts for derived types as well.
    /// </summary>
    static bool IsHarmless(object value) => value is string or Enum or Delegate or EngineObject or MemberInfo or Pointer or Array { Length: 0 }
        || value.GetType() is var type && (type.IsPrimitive || type.IsDefined(typeof(SharedAttribute), inherit: true));

    /// <summary>
    /// Reflection does not return the private fields of base types, so each level is asked for its
    /// own and the recursion climbs on. It stops at Component, whose own fields are left out, or
    /// above the topmost type.
    /// </summary>
    static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null || type == typeof(Component)
        ? []
        : type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Concat(FieldsOf(type.BaseType));
}
