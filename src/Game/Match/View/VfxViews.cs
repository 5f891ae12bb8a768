using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>A part of a visual effect that applies one kind of data.</summary>
public interface IVfxView
{
    string? GetId();
    void Process(IMatchCombatGameView? gameView, IVfxData? vfxData);
}

public abstract class VfxView : Component, IVfxView
{
    public string? id;

    public string? GetId() => id;

    public abstract void Process(IMatchCombatGameView? gameView, IVfxData? vfxData);
}

public sealed class VfxViewAnimator : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewElementUI : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewGameObjectRegistry : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewProjectileFlyover : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewRelicInfo : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewSortLayerUI : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewText : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewTransform : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

public sealed class VfxViewUnitUI : VfxView
{
    public override void Process(IMatchCombatGameView? gameView, IVfxData? vfxData) => throw new NotImplementedException();
}

/// <summary>How long whoever spawned the effect waits for it, in seconds.</summary>
public sealed class VfxWait : Component
{
    public float duration;
}

/// <summary>The key that a pooled instance was marked with.</summary>
public sealed class VfxId : Component
{
    public string? id;
}
