/*
 * Checks that the named slots of an ObjectData lead to the copy's own children after an object is
 * copied, and that a filled slot changes only by force.
 */
using Orvane.Engine;
using Orvane.Game.Tests.Foundation;

namespace Orvane.Game.Tests.Assets;

[Collection(SharedState.Name)]
public class ObjectDataTests
{
    [Fact]
    public void Named_slots_of_a_copy_hold_the_copys_own_objects()
    {
        var template = Templates.Build(() =>
        {
            var top = new GameObject("top");
            var slots = top.AddComponent<ObjectData>();
            Assert.True(slots.SetData("Text", new GameObject("first", top.Transform), force: false));
            Assert.False(slots.SetData("Text", new GameObject("second", top.Transform), force: false));
            return top;
        });
        var copy = template.Copy();
        Assert.Same(copy.Find("first"), ObjectData.GetObjectData(copy, "Text"));
        // Forcing the slot of the copy must leave the template's slot as it was, which the check
        // on the template below confirms.
        Assert.True(copy.GetComponent<ObjectData>()!.SetData("Text", copy.Find("second")!, force: true));
        Assert.Same(copy.Find("second"), ObjectData.GetObjectData(copy, "Text"));
        Assert.Same(template.Find("first"), ObjectData.GetObjectData(template, "Text"));
        Assert.Null(ObjectData.GetObjectData(copy, "Button"));
        copy.DestroyNow();
    }
}
