/*
 * Checks four small helpers apart from each other: sprite tags, tag families, the middleware
 * pipeline and the registry. They run without Play, each on values built in the test itself; Gate
 * stands in for a middleware whose passing on the test controls.
 */
using System;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.Middleware;
using Tarnwick.Tags;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tests.Utility;

public sealed class HelperTests : GameTest
{
    /// <summary>
    /// The separator splits off the sheet: Item_40 lies on sheet Item and keeps its full name,
    /// while Star has no separator and names just a sheet.
    /// </summary>
    [Theory]
    [InlineData("Item_40", null, "<sprite=\"Item\" name=Item_40>")]
    [InlineData("Item_40", "tint=1", "<sprite=\"Item\" tint=1 name=Item_40>")]
    [InlineData("Star", null, "<sprite=\"Star\">")]
    public void ASpriteTagNamesItsSheet(string sprite, string? arguments, string tag) => Assert.Equal(tag, sprite.ToSpriteTag("_", arguments));

    [Fact]
    public void TagsFallIntoFamiliesByTheirNames()
    {
        Tag[] tags = [.. ((string[])["Tag_Gang_Red", "Tag_Gang_Red_Elite", "Tag_Gang", "tag_Gang_Red"]).Select(name => new Tag { Name = name })];
        // The first tag is passed twice, yet GetAll gives two: the repeat, the name without a
        // third section and the lower-case prefix all drop out.
        var collection = new TagCollection([.. tags, tags[0]], new PlexoraLogger());
        Assert.Equal(tags[..2], collection.GetAll());
        Assert.True(collection.Contains("Gang", "Tag_Gang_Red"));
        // An equal name is not enough when a Tag object is asked for; a string is matched by name.
        Assert.False(collection.Contains("Gang", new Tag { Name = "Tag_Gang_Red" }));
        Assert.False(collection.Contains("Feature", tags));
    }

    [Fact]
    public void AChainWaitsAtAMiddlewareUntilThatLetsItThrough()
    {
        var (pipeline, first, second, done) = (new MiddlewarePipeline<int>(), new Gate(), new Gate(), false);
        pipeline.Use(first);
        pipeline.Use(second);
        pipeline.Execute(1, () => done = true);
        Assert.Null(second.Next);
        first.Next!();
        Assert.False(done);
        second.Next!();
        Assert.True(done);
    }

    [Fact]
    public void TheRegistryKeepsLongNumbersAndTakesOnlyOneForTrue()
    {
        // As a double, this number and long.MaxValue would round to the same value, so the pair
        // shows that no digits are lost.
        Registry.Set("long", long.MaxValue - 1);
        Registry.Set("two", 2);
        Assert.True(Registry.Equals("long", long.MaxValue - 1));
        Assert.False(Registry.Equals("long", long.MaxValue));
        // Reading 2 as a bool succeeds but gives false, and a missing key does not count as false.
        Assert.True(Registry.TryGet("two", out bool value));
        Assert.False(value);
        Assert.False(Registry.Equals("missing", false));
    }

    private sealed class Gate : IMiddleware<int>
    {
        public Action? Next { get; private set; }

        public void Process(int context, Action next) => Next = next;
    }
}
