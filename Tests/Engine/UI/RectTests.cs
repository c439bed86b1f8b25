/*
 * Checks where rectangles land when pivots, anchors, parent sizes or parents change. The tests
 * build small trees with Make, change one thing and compare with positions worked out by hand,
 * counted from the middle of the root, x to the right and y upwards.
 */
using System.Numerics;

namespace Engine.Tests.UI;

public class RectTests : EngineTest
{
    [Fact]
    public void ChildrenFollowANewPivot()
    {
        var parent = Make("parent", null, new Vector2(100, 60));
        var child = Make("child", parent, new Vector2(10, 10));
        // Local positions count from the parent's pivot, so with it at the top right corner the
        // middle of a 100 by 60 parent lies at (-50, -30).
        parent.Pivot = Vector2.One;
        Assert.Equal(new Vector3(-50, -30, 0), child.LocalPosition);
        parent.Anchors = new Anchors(Vector2.Zero, Vector2.Zero, Vector2.Zero);
        Assert.Equal(new Vector3(50, 30, 0), child.LocalPosition);
    }

    [Fact]
    public void AnchorsHoldARectangleWithinItsParent()
    {
        var parent = Make("parent", null, new Vector2(400, 200));
        var corner = Make("corner", parent, new Vector2(50, 20));
        corner.AnchorMin = corner.AnchorMax = corner.Pivot = Vector2.One;
        corner.AnchoredPosition = new Vector2(-10, -5);
        var side = Make("side", parent, default);
        // The left half of the parent is 200 wide; less 8 and 4 that leaves 188, and the height is
        // 200 - 6 - 2 = 192.
        side.Stretch(Vector2.Zero, new Vector2(0.5f, 1), new Vector2(8, 6), new Vector2(-4, -2));

        Assert.Equal(new Vector3(190, 95, 0), corner.Position);
        Assert.Equal(new Vector2(188, 192), side.Size);

        parent.SizeDelta = new Vector2(600, 100);
        Assert.Equal(new Vector3(290, 45, 0), corner.Position);
        Assert.Equal(new Vector2(288, 92), side.Size);
        Assert.Equal((new Vector2(8, 6), new Vector2(-4, -2)), (side.OffsetMin, side.OffsetMax));
        // Corner 0 is the bottom left, -300 + 8 and -50 + 6, and corner 2 the top right, 0 - 4 and
        // 50 - 2.
        var corners = new Vector3[4];
        side.GetCorners(corners);
        Assert.Equal((new Vector3(-292, -44, 0), new Vector3(-4, 48, 0)), (corners[0], corners[2]));

        side.SetSize(Axis.Horizontal, 30);
        Assert.Equal(new Vector2(30, 92), side.Size);
    }

    [Fact]
    public void MovingToAnotherParentKeepsEitherThePlaceOrTheAnchors()
    {
        var small = Make("small", null, new Vector2(100, 100));
        var large = Make("large", null, new Vector2(500, 300));
        large.Position = new Vector3(1000, 0, 0);
        var item = Make("item", small, new Vector2(10, 10));
        item.AnchorMin = item.AnchorMax = Vector2.Zero;
        item.AnchoredPosition = new Vector2(20, 20);

        // By default a move keeps the place in the world; with false it keeps the anchored
        // position, which is then measured from the new parent's corner.
        item.SetParent(large);
        Assert.Equal(new Vector3(-30, -30, 0), item.Position);
        item.AnchoredPosition = new Vector2(20, 20);
        item.SetParent(small, false);
        Assert.Equal(new Vector3(-30, -30, 0), item.Position);

        // A copy keeps its anchored position too: 1000 - 250 + 20 = 770 and -150 + 20 = -130.
        var copy = (RectTransform)Copies.Instantiate(item.Object, large).Transform;
        Assert.Equal(new Vector3(770, -130, 0), copy.Position);
    }

    internal static RectTransform Make(string name, Transform? parent, Vector2 size)
    {
        var rect = (RectTransform)new SceneObject(name, parent, true).Transform;
        rect.SizeDelta = size;
        return rect;
    }
}
