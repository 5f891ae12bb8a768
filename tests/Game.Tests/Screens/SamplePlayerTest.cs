using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona;
using Orvane.Zarkona.Gallery;

namespace Orvane.Game.Tests.Screens;

/// <summary>A stage with the gallery's player on it, who owns every hero, 1,845 gold and 128 gems.</summary>
public abstract class SamplePlayerTest : StageTest
{
    readonly ShippedHeroes heroes = new();

    protected SamplePlayerTest()
    {
        SamplePlayer.Join();
        Page = GameObject.WithRect("Page", UIUtil.mainCanvas!.Transform).Rect;
    }

    protected static PlayerData Player => SamplePlayer.Data;

    protected RectTransform Page { get; }

    public override void Dispose()
    {
        base.Dispose();
        heroes.Dispose();
    }

    protected static T Part<T>(Component of) where T : Component => of.GameObject.GetComponentInChildren<T>(includeInactive: true)!;
}
