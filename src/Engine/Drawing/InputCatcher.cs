namespace Orvane.Engine;

/// <summary>Shows nothing, but pointers hit it.</summary>
public sealed class InputCatcher : Graphic
{
    protected internal override void Draw(DrawContext context) { }
}
