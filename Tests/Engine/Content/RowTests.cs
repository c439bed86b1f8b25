/*
 * Checks where the Row element puts copies of a template along a line, and that a row without
 * spacing is refused.
 */
using System.Linq;

namespace Engine.Tests;

public sealed class RowTests : ContentTest
{
    public RowTests() => Write("Post.xml", """<Object name="Post" />""");

    /// <summary>
    /// With piece, whole copies are stretched to fill each leg: 5 / 2.4 gives 2 copies of 2.5,
    /// centred on 1.25 and 3.75 at scale 1.04. With every, the copy on a corner takes the next
    /// leg's heading, 90 + 10.
    /// </summary>
    [Theory]
    [InlineData("along='0 0 0, 5 0 0, 5 0 2' piece='2.4'", "1.25 0 0 1.04, 3.75 0 0 1.04, 5 1 -90 0.83")]
    [InlineData("along='0 0 0, 4 0 0, 4 0 -2' every='2' turn='10'", "0 0 10 1, 2 0 10 1, 4 0 100 1, 4 -2 100 1")]
    public void CopiesFollowTheLineAroundCorners(string row, string placesHeadingsAndLengths)
    {
        Write("Yard.xml", $"""<Object><Row templates="Post" {row} /></Object>""");
        var posts = Content.Get<SceneObject>("Yard").GetAllInChildren<Transform>().Where(part => part.Name == "Post");
        // Adding 0 turns a negative zero into 0, which would otherwise print as -0.
        Assert.Equal(placesHeadingsAndLengths, string.Join(", ", posts.Select(post =>
            $"{post.Position.X:0.##} {post.Position.Z:0.##} {Rotations.DeltaAngle(0, Rotations.ToEuler(post.Rotation).Y) + 0:0} {post.LocalScale.X:0.##}")));
    }

    [Fact]
    public void ARowWithoutItsSpacingIsAMistake()
    {
        Write("Yard.xml", """<Object><Row templates="Post" along="0 0 0, 5 0 0" /></Object>""");
        Content.Check();
        Assert.Contains("Yard.xml:1: <Row> needs either piece or every", Assert.Single(TakeErrors()).Message);
    }
}
