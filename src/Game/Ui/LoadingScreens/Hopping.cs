using Orvane.Engine;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>Lets its children hop one after the other, like a wave, also while the game's clock stands still.</summary>
public sealed class Hopping : Component
{
    const double Period = 1.3, HopLength = 0.42, Apart = 0.11;

    public float height = 44;

    protected override void OnUpdate()
    {
        var children = Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            float share = (float)Math.Min(1, (Time.Unscaled + Period - i * Apart) % Period / HopLength);
            children[i].LocalPosition = children[i].LocalPosition with { Y = 4 * height * share * (1 - share) };
        }
    }
}
