namespace Orvane.Engine;

/// <summary>Shows nothing, but pointers hit it.</summary>
public sealed class InputCatcher : Graphic
{
    protected override void BuildMesh(Mesh into) { }
}
