/*
 * Moves one tile's picture along Y to its target hero, faster and faster, and reports the hit to
 * the battle. Launch sets everything for one flight, OnUpdate counts down the delay and moves it,
 * and Strike is called once on arrival. The same object can then be launched again.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

/// <summary>A matched tile that flies up or down its column at a hero.</summary>
sealed class MockFlight : Component
{
    const float StartSpeed = 600, Acceleration = 9000, TrailLength = 170;

    float speed, wait, way;

    public MockBattle Battle { get; set; } = null!;

    public Image Face { get; set; } = null!;

    public Image Trail { get; set; } = null!;

    public BattleHero? Target { get; private set; }

    public TileElement Element { get; private set; }

    public bool IsFlying { get; private set; }

    public void Launch(MockTile tile, BattleHero target, float after)
    {
        (Element, Target, wait, speed, IsFlying) = (tile.Element, target, after, StartSpeed, true);
        // Copied at launch, so the flight keeps its look whatever the tile shows later.
        Face.Sprite = tile.Face.Sprite;
        Trail.Sprite = Elements.Picture("TileTrail", Element);
        Transform.Position = tile.Transform.Position;
        // 1 flies up and -1 down. At equal height it is 0, and the flight arrives in its first
        // step.
        way = MathF.Sign(target.Transform.Position.Y - Transform.Position.Y);
        Trail.Transform.LocalScale = new(1, way, 1);
    }

    protected override void OnUpdate()
    {
        if (!IsFlying || (wait -= Time.Delta) > 0)
            return;
        speed += Acceleration * Time.Delta;
        var position = Transform.Position;
        position.Y += speed * way * Time.Delta;
        float goal = Target!.EffectFront.Position.Y;
        // Multiplying by way lets one test serve both directions: up to 300 from 310 gives -10,
        // and down to -300 from -310 gives -10 too.
        bool hasArrived = (goal - position.Y) * way <= 0;
        if (hasArrived)
            position.Y = goal;
        Transform.Position = position;
        Trail.Transform.Position = position with { Y = position.Y - TrailLength * way };
        Show(!hasArrived);
        if (!hasArrived)
            return;
        IsFlying = false;
        Battle.Strike(this);
    }

    // By colour: whatever is switched on or off changes the list of what is drawn.
    void Show(bool isOn) => Face.Color = Trail.Color = isOn ? Color.White : Color.Clear;
}
