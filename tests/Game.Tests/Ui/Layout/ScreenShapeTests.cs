/*
 * Covers components that adapt the UI to the window or rearrange it: aspect scaling, safe area
 * insets, sort layers and text bent along a curve. Components get their settings in the Add
 * callback or right after it, frames let them react, and the resulting transforms are compared
 * with worked values.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;
using ScaleMode = Orvane.AspectRatioScaler.ScaleMode;

namespace Orvane.Game.Tests.Ui.Layout;

public sealed class ScreenShapeTests : WidgetTest
{
    /// <summary>
    /// The scale is the window's aspect divided by 720/1280 = 0.5625. 1080/2340 gives 0.4615/0.5625
    /// = 0.8205, which Expand holds at 1; 1536/2048 gives 0.75/0.5625 = 1.3333, which Shrink holds
    /// at 1.
    /// </summary>
    [Theory]
    [InlineData(1080, 2340, ScaleMode.Shrink, 0.8205f)]
    [InlineData(1080, 2340, ScaleMode.Expand, 1)]
    [InlineData(1536, 2048, ScaleMode.Shrink, 1)]
    [InlineData(1536, 2048, ScaleMode.ExpandAndShrink, 1.3333f)]
    [InlineData(1536, 2048, ScaleMode.None, 1)]
    public void AScalerFollowsTheWindow(int width, int height, ScaleMode mode, float scale)
    {
        var scaler = Add<UIAspectRatioScaler>(made => made.scaleMode = mode);
        Frames();
        Stage.Resize(width, height);
        Frames();
        Assert.Equal(scale, scaler.Transform.LocalScale.Y, 0.001f);
    }

    [Fact]
    public void ASafeAreaPullsInTheChosenEdgesAndTellsOfItOnce()
    {
        var area = Add<UISafeArea>();
        Frames(3);
        Listen((area.onSafeAreaChanged, "changed"));
        (area.customInsets, area.bottom) = (new(top: 66.7f, left: 37.5f, bottom: 20, right: 0), false);
        UISafeArea.ForceUpdateSafeAreas();
        Frames(3);
        // The bottom inset of 20 is switched off, so the lower offset stays 0 while left and top
        // each take a tenth of the stage.
        Assert.True(Vector2.Distance(area.rectTransform.OffsetMin, new(Stage.Size.X / 10, 0)) < 0.01f);
        Assert.True(Vector2.Distance(area.rectTransform.OffsetMax, new(0, -Stage.Size.Y / 10)) < 0.01f);
        Assert.Equal("changed", Heard());
    }

    [Fact]
    public void AMovedElementKeepsItsPlaceAndGoesWithItsOldParent()
    {
        var home = Build.Group(Root, "Home").Place(100, 200);
        var (element, layer) = (Build.Group(home, "Element").Place(10, 0), Build.Group(Root, "Front").Place(-500, 0));
        var older = Add<UISortLayerGroup>(group => group.id = "Sheet");
        Add<UISortLayerGroup>(group => (group.id, group.sortLayers) = ("Sheet", [new("Front", layer)]));
        // The group made first goes away after a second one took the same id; its removal must not
        // unregister the newer group.
        older.GameObject.DestroyNow();
        var stranger = Build.Group(GameObject.WithRect("Other").AddComponent<Canvas>());
        // The stranger sits under another canvas and is not moved, so the layer ends up with a
        // single child.
        Add<UISortLayerAssign>(assign => (assign.targetGroupId, assign.dataList) = ("Sheet", [new("Front", element), new("Front", stranger)]));
        Frames(2);
        home.Place(300, 200);
        Frames();
        Assert.Same(element, Assert.Single(layer.Children));
        // The element now hangs under the layer at -500 but still follows home: 300 + 10 = 310.
        Assert.Equal(new Vector2(310, 200), element.WorldRect.Center);
        home.GameObject.Destroy();
        Frames(3);
        // The local variable still holds a reference, so this relies on the engine's own equality
        // operator, which treats a destroyed object as null.
        Assert.True(element == null);
    }

    [Fact]
    public void ATextOnACurveRisesWithItAndLiesFlatAgainAfter()
    {
        var label = Build.Title(Root, "Word/GameTitle").Size(400, 100);
        var curve = label.GameObject.AddComponent<UITextOnCurve>(made => made.CurveScale = 10);
        Assert.Equal((20, 0), (label.Bend!(0.25f).Lift, label.Bend(0.5f).Lift));
        Assert.Equal(0.3f, label.Bend(0.125f).Slope, 0.01f);
        curve.Enabled = false;
        Assert.Null(label.Bend);
    }
}
