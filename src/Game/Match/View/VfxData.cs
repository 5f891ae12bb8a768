/*
 * Carries settings from the battle to the components of a spawned effect. A record names the
 * component type that applies it and, if wanted, one component's id; Vfx.Process compares both
 * with the components on the instance and calls those that fit. The component then checks the
 * record's class again before it reads the values. A data class and its view class are therefore a
 * pair, and the type passed to the base constructor must be the view that understands the record.
 */
using System.Numerics;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Sets up one kind of view component on a spawned visual effect.</summary>
public interface IVfxData
{
    /// <summary>The component it is meant for; none or empty means every component of its kind.</summary>
    string? GetId();
    /// <summary>The kind of component that applies it.</summary>
    Type GetViewType();
}

/// <summary>Marks data that places the effect in the scene by itself.</summary>
public interface IVfxDataTransformParentHandler;

public abstract class VfxData : IVfxData
{
    /// <summary>
    /// With "glow" the record reaches only components whose own id is "glow"; with null it reaches
    /// all of the view type.
    /// </summary>
    readonly string? id;
    readonly Type viewType;

    protected VfxData(Type viewType) => this.viewType = viewType;

    protected VfxData(string? id, Type viewType) => (this.id, this.viewType) = (id, viewType);

    public string? GetId() => id;

    public Type GetViewType() => viewType;
}

/// <summary>
/// VfxViewAnimator.Set has a case for each of these. A new member needs one too, or its parameters
/// are passed over in silence.
/// </summary>
public enum AnimatorParamType
{
    Float = 1,
    Int = 3,
    Bool = 4,
    Trigger = 9,
}

public sealed class VfxDataAnimator : VfxData
{
    /// <summary>
    /// Null until the first AddParameter; the view then has nothing to do and returns.
    /// </summary>
    public List<(string name, AnimatorParamType type, object value)>? parameters;

    public VfxDataAnimator() : base(typeof(VfxViewAnimator)) { }
    public VfxDataAnimator(string id) : base(id, typeof(VfxViewAnimator)) { }
    /// <summary>
    /// Copies the list, so parameters added to the copy do not show up in the source. A null source
    /// gives a record without id or parameters.
    /// </summary>
    public VfxDataAnimator(VfxDataAnimator? other) : base(other?.GetId(), typeof(VfxViewAnimator)) =>
        parameters = other?.parameters == null ? null : [.. other.parameters];

    /// <summary>
    /// The value is converted only when the view applies it, so an int will do for a Float, but
    /// text that is no number throws there. A name added twice is set twice, and for plain values
    /// the later one stays.
    /// </summary>
    public void AddParameter(string paramName, AnimatorParamType paramType, object value) => (parameters ??= []).Add((paramName, paramType, value));
}

public sealed class VfxDataElementUI : VfxData
{
    public readonly TileElement element;

    public VfxDataElementUI(TileElement element) : base(typeof(VfxViewElementUI)) => this.element = element;
    public VfxDataElementUI(string id, TileElement element) : base(id, typeof(VfxViewElementUI)) => this.element = element;
}

public sealed class VfxDataGameObjectRegistry : VfxData
{
    public string? RegsitryId { get; }

    public VfxDataGameObjectRegistry() : base(typeof(VfxViewGameObjectRegistry)) { }
    /// <summary>
    /// Unlike the string in the other records, this one is the name to register under and not a
    /// component's id, so the record goes to all registry views on the instance.
    /// </summary>
    public VfxDataGameObjectRegistry(string registryId) : base(typeof(VfxViewGameObjectRegistry)) => RegsitryId = registryId;
}

public sealed class VfxDataProjectileFlyover : VfxData
{
    public readonly float moveTime;

    public VfxDataProjectileFlyover(float moveTime) : base(typeof(VfxViewProjectileFlyover)) => this.moveTime = moveTime;
    public VfxDataProjectileFlyover(string id, float moveTime) : base(id, typeof(VfxViewProjectileFlyover)) => this.moveTime = moveTime;
}

public sealed class VfxDataRelicInfo : VfxData
{
    public readonly BuffRelic? buffRelic;

    /// <summary>
    /// A null relic still makes a record that is delivered, because Vfx.Process skips only null
    /// records.
    /// </summary>
    public VfxDataRelicInfo(BuffRelic? buffRelic) : base(typeof(VfxViewRelicInfo)) => this.buffRelic = buffRelic;
    public VfxDataRelicInfo(string id, BuffRelic? buffRelic) : base(id, typeof(VfxViewRelicInfo)) => this.buffRelic = buffRelic;
}

/// <summary>
/// The marker interface makes VfxSource.Make leave out the usual effect parent; VfxViewSortLayerUI
/// then hangs its object under the parent that sortContext gives.
/// </summary>
public sealed class VfxDataSortLayerUI : VfxData, IVfxDataTransformParentHandler
{
    public readonly ISortLayerContext sortContext;

    public VfxDataSortLayerUI(ISortLayerContext sortContext) : base(typeof(VfxViewSortLayerUI)) => this.sortContext = sortContext;
    public VfxDataSortLayerUI(string id, ISortLayerContext sortContext) : base(id, typeof(VfxViewSortLayerUI)) => this.sortContext = sortContext;
}

public sealed class VfxDataText : VfxData
{
    public readonly string? text;

    public VfxDataText(string? text) : base(typeof(VfxViewText)) => this.text = text;
    public VfxDataText(string id, string? text) : base(id, typeof(VfxViewText)) => this.text = text;
}

/// <summary>
/// Null in position, rotation or scale means that the target keeps what it has.
/// </summary>
public sealed class VfxDataTransform : VfxData
{
    public enum Mode
    {
        Local = 0,
        Global = 1,
    }

    public readonly Mode mode;
    public readonly Vector3? position;
    public readonly Quaternion? rotation;
    public readonly Vector3? scale;
    /// <summary>
    /// Applied first, in both modes, when there is a game view; an explicit position is written
    /// after it and wins.
    /// </summary>
    public readonly IPositionContext? positionContext;

    public VfxDataTransform(Mode mode, Vector3? position, Quaternion? rotation = null, Vector3? scale = null, IPositionContext? positionContext = null)
        : this(null, mode, position, rotation, scale, positionContext) { }

    public VfxDataTransform(string? id, Mode mode, Vector3? position, Quaternion? rotation = null,
        Vector3? scale = null, IPositionContext? positionContext = null)
        : base(id, typeof(VfxViewTransform))
    {
        (this.mode, this.position, this.rotation, this.scale, this.positionContext) = (mode, position, rotation, scale, positionContext);
        // Only a warning: the scale is still stored, but the view does not read it in Global mode.
        if (mode == Mode.Global && scale != null)
            OrvDebug.LogWarning("[VfxDataTransform] Global mode does not support setting scale");
    }
}

public sealed class VfxDataUnitUI : VfxData
{
    public readonly string unitTemplateId;
    public readonly string? unitSkinId;

    public VfxDataUnitUI(string unitTemplateId, string? unitSkinId) : base(typeof(VfxViewUnitUI)) =>
        (this.unitTemplateId, this.unitSkinId) = (unitTemplateId, unitSkinId);
    public VfxDataUnitUI(string id, string unitTemplateId, string? unitSkinId) : base(id, typeof(VfxViewUnitUI)) =>
        (this.unitTemplateId, this.unitSkinId) = (unitTemplateId, unitSkinId);
}
