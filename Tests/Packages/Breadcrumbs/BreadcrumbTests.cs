/*
 * Exercises a tree of badges addressed by dotted paths, where a leaf is on or off and an inner
 * node counts the active leaves below it. The shared tree's change event feeds a counter, so each
 * test can compare the values it reads with the number of real changes. A test that needs starting
 * paths builds its own tree.
 */
using Corvane.Breadcrumbs;

namespace Packages.Tests.Breadcrumbs;

public class BreadcrumbTests
{
    private readonly BreadcrumbSystem _tree = new();
    private int _changes;

    public BreadcrumbTests() => _tree.OnLeafValueChanged += () => _changes++;

    private int[] Values(params string?[] paths) => System.Array.ConvertAll(paths, _tree.GetValue);

    [Fact]
    public void CountsActiveBadges()
    {
        // The second increment of C changes nothing, so A is 2 and not 3. B.D and B.E leave out
        // the root and still reach the node below A. The four changes are C on, D on, C off and E
        // on.
        _tree.Increment("A.B.C");
        _tree.Increment("A.B.C");
        _tree.Increment("A.B.D");
        Assert.Equal([2, 2, 1, 1], Values("A", "A.B", "A.B.C", "B.D"));
        Assert.Equal(["A.B.C", "A.B.D"], _tree.GetActiveLeafPaths());
        _tree.Decrement("A.B.C");
        _tree.Decrement("A.B.C");
        Assert.Equal([1, 1, 0], Values("A", "A.B", "A.B.C"));
        _tree.Increment("B.E");
        Assert.Equal(2, _tree.GetValue("A"));
        Assert.Equal(4, _changes);
    }

    [Fact]
    public void DisablesAllBelow()
    {
        var tree = new BreadcrumbSystem(["R.A.C", "R.A.D", "R.E"]);
        tree.Decrement("R.A.D");
        tree.OnLeafValueChanged += () =>
        {
            _changes++;
            // Turning off C raises the event, whose handler adds New during the sweep. New has to
            // survive it, and R then counts E and New.
            tree.Increment("R.A.New");
        };
        tree.DisableUnder("R.A");
        Assert.Equal((2, 1, 1, 2), (tree.GetValue("R"), tree.GetValue("R.A"), tree.GetValue("R.A.New"), _changes));
    }

    [Theory]
    [InlineData("Leaf.Below")]
    [InlineData("Inner")]
    [InlineData("Inner..Gold")]
    [InlineData(".Inner")]
    [InlineData("X.X")]
    [InlineData("")]
    [InlineData(null)]
    // A key is one node: Gold is a badge of the shop.
    [InlineData("Inventory.Gold")]
    public void RefusesPathsThatNameNoBadge(string? path)
    {
        _tree.Increment("Leaf");
        _tree.Increment("Inner.Other");
        _tree.Increment("Shop.Gold");
        _tree.Increment(path);
        _tree.Decrement(path);
        _tree.DisableUnder("Nowhere." + path);
        Assert.Equal(3, _changes);
        Assert.Equal(["Leaf", "Inner.Other", "Shop.Gold"], _tree.GetActiveLeafPaths());
    }
}
