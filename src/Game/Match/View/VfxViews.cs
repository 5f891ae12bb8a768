/*
 * Applies data records to the objects of a spawned effect. Vfx.Process picks a component by type
 * and id and calls Process, which returns without effect if the record is of another class. Most
 * views write straight to the objects in their public fields; VfxViewGameObjectRegistry also
 * remembers what it registered, to take it back when it is destroyed. The last three components
 * work without records: they hold a wait time, hold a key, or register a fixed object of the
 * scene.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>A part of a visual effect that applies one kind of data.</summary>
public interface IVfxView
{
    string? GetId();
    void Process(IMatchCombatGameView? gameView, IVfxData? vfxData);
}

public abstract class VfxView : Component, IVfxView
{
    /// <summary>
    /// Compared with the record's id. A view without an id is reached only by records without one.
    /// </summary>
    public string? id;

    public string? GetId() => id;

    public abstract void Process(IMatchCombatGameView? gameView, IVfxData? vfxData);
}

public sealed class VfxViewAnimator : VfxView
{
    public Animator?[] animators = [];

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataAnimator { parameters: { } parameters })
            return;
        // Every animator gets the whole list, in the order of adding; empty slots in the array are
        // skipped inside Set.
        foreach (var animator in animators)
            foreach (var (name, type, value) in parameters)
                Set(animator, name, type, value);
    }

    static void Set(Animator? animator, string name, AnimatorParamType type, object value)
    {
        // Convert accepts any fitting type: true becomes 1 for a Float, and 2.5 becomes 2 for an
        // Int, since halves round to the even number. A Trigger ignores its value.
        switch (type)
        {
            case AnimatorParamType.Float:
                animator?.SetFloat(name, Convert.ToSingle(value));
                break;
            case AnimatorParamType.Int:
                animator?.SetInt(name, Convert.ToInt32(value));
                break;
            case AnimatorParamType.Bool:
                animator?.SetBool(name, Convert.ToBoolean(value));
                break;
            case AnimatorParamType.Trigger:
                animator?.SetTrigger(name);
                break;
        }
    }
}

public sealed class VfxViewGameObjectRegistry : VfxView
{
    public sealed record RegistryData(string id, GameObject gameObject);

    /// <summary>
    /// Further objects of the effect, registered under ids of their own whether or not the record
    /// names one for the whole.
    /// </summary>
    public RegistryData[] data = [];

    /// <summary>
    /// Kept from Process because OnDestroyed is given no game view. If Process never got this far
    /// it is null, and nothing is unregistered.
    /// </summary>
    IVfxFactory? factory;
    string? registryId;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataGameObjectRegistry record || gameView?.GetVfxFactory() is not { } found)
            return;
        factory = found;
        registryId = record.RegsitryId;
        // Without a name the effect's own object is left out, but the entries below are still
        // registered.
        if (!string.IsNullOrEmpty(registryId))
            factory.RegisterGameObject(registryId, GameObject);
        foreach (var entry in data)
            factory.RegisterGameObject(entry.id, entry.gameObject);
    }

    protected override void OnDestroyed()
    {
        if (!string.IsNullOrEmpty(registryId))
            factory?.UnregisterGameObject(registryId);
        foreach (var entry in data)
            factory?.UnregisterGameObject(entry.id);
    }
}

public sealed class VfxViewSortLayerUI : VfxView
{
    public Transform? toParent;

    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        // The parent is asked for only when there is something to move; if the context gives none,
        // the object stays where it hangs.
        if (toParent != null && vfxData is VfxDataSortLayerUI record && record.sortContext.GetSortLayerParent(gameView) is { } parent)
            toParent.SetParent(parent);
    }
}

public sealed class VfxViewText : VfxView
{
    public GameObject? textPanel;
    public Label? text;

    /// <summary>Without words the panel hides and the label keeps what it had.</summary>
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataText record)
            return;
        bool hasWords = !string.IsNullOrEmpty(record.text);
        // Panel and label are both optional: a missing one does not keep the other from being set.
        textPanel?.SetActive(hasWords);
        if (hasWords && text != null)
            text.Text = record.text!;
    }
}

public sealed class VfxViewTransform : VfxView
{
    public Transform? targetTransform;

    /// <summary>Depth is never touched.</summary>
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData)
    {
        if (vfxData is not VfxDataTransform record || targetTransform is not { } target)
            return;
        // The context goes first, so that a position in the record can override it below.
        if (record.positionContext != null && gameView != null)
            target.Position = new Vector3(record.positionContext.GetPosition(gameView), target.Position.Z);
        if (record.mode == VfxDataTransform.Mode.Global)
        {
            // Position (3, 4, 9) on a target at depth 2 ends as (3, 4, 2).
            if (record.position is { } position)
                target.Position = position with { Z = target.Position.Z };
            if (record.rotation is { } rotation)
                target.Rotation = rotation;
        }
        else
        {
            if (record.position is { } position)
                target.LocalPosition = position with { Z = target.LocalPosition.Z };
            // A missing value writes the target's own back, which changes nothing.
            target.LocalRotation = record.rotation ?? target.LocalRotation;
            target.LocalScale = record.scale ?? target.LocalScale;
        }
    }
}

/// <summary>How long whoever spawned the effect waits for it, in seconds.</summary>
public sealed class VfxWait : Component
{
    /// <summary>
    /// Read by Vfx.GetWaitTime, which gives 0 for an instance without this component.
    /// </summary>
    public float duration;
}

/// <summary>The key that a pooled instance was marked with.</summary>
public sealed class VfxId : Component
{
    public string? id;
}

/// <summary>Enters a fixed object of the scene under a name, for effects that refer to it.</summary>
public sealed class VfxGameObjectRegistry : Component
{
    public string id = "";
    /// <summary>The component that is the battle's view.</summary>
    public Component? gameView;

    /// <summary>
    /// Null when the field is empty or holds a component that is no battle view; registering is
    /// then skipped without a message.
    /// </summary>
    IVfxFactory? Factory => (gameView as IMatchCombatGameView)?.GetVfxFactory();

    protected override void OnStart() => Factory?.RegisterGameObject(id, GameObject);

    protected override void OnDestroyed() => Factory?.UnregisterGameObject(id);
}
