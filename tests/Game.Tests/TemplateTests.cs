using System.Reflection;
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests;

/// <summary>Every template is built, copied, lives for a moment and goes.</summary>
[Collection(SharedState.Name)]
public class TemplateTests
{
    static TemplateTests() => Templates.Register(typeof(Build).Assembly);

    public static IEnumerable<object[]> All => Templates.Known.Select(t => new object[] { t.Bundle, t.Asset });

    [Theory, MemberData(nameof(All))]
    public void Lives_and_goes_without_an_error(string bundle, string asset)
    {
        var errors = new List<string>();
        void Hear(string text, string stack, LogKind kind)
        {
            if (kind is LogKind.Error or LogKind.Exception)
                errors.Add($"{text}\n{stack}");
        }
        Log.Written += Hear;
        var stage = GameObject.WithRect("stage");
        stage.AddComponent<Canvas>();
        var copy = Templates.Get(bundle, asset)!.Copy(stage.Transform);
        copy.SetActive(true);
        FrameLoop.Run(0.5);
        using (Stage.Snapshot(90, 160)) { }
        copy.Copy(stage.Transform);
        FrameLoop.Run(0.1);
        stage.DestroyNow();
        Log.Written -= Hear;
        Assert.Empty(errors);
    }

    /// <summary>What a component keeps for itself must not be shared by all its copies.</summary>
    [Theory, MemberData(nameof(All))]
    public void Copies_have_helpers_of_their_own(string bundle, string asset)
    {
        var components = new List<Component>();
        Templates.Get(bundle, asset)!.GetComponentsInChildren(components, includeInactive: true);
        var shared = from component in components
                     from field in component.GetType().GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
                     where !field.Name.StartsWith('<') && !field.IsDefined(typeof(NotCopiedAttribute))
                     let type = field.GetValue(component)?.GetType()
                     where type is { IsClass: true } && type.Assembly == typeof(Build).Assembly
                        && !type.IsAssignableTo(typeof(EngineObject)) && !type.IsAssignableTo(typeof(ICopied)) && !type.IsArray
                        && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Any(f => !f.IsInitOnly)
                     select $"{component.GetType().Name}.{field.Name} needs {nameof(ICopied)} or [NotCopied]";
        Assert.Empty(shared.Distinct());
    }
}
