/*
 * Checks that PawnRepository hands out one entity per id until the level is reloaded, with
 * "Thug#1" and the pair "Thug", "1" as the same key, and that an unknown record yields null and
 * one logged error.
 */
using Tarnwick.Pawns;

namespace Tarnwick.Tests.Pawns;

public sealed class PawnRepositoryTests : PawnTest
{
    [Fact]
    public void EntitiesLastUntilTheNextLevel()
    {
        var (pawns, id) = (Get<PawnRepository>(), new PawnId("Thug", "1"));
        var first = pawns.Get(id);
        Assert.Same(first, pawns.Get(new PawnId("Thug#1")));
        Assert.NotSame(first, pawns.Get(new PawnId("Thug", "2")));
        ReloadLevel();
        Assert.NotSame(first, pawns.Get(id));

        Assert.Null(pawns.Get(new PawnId("Ghost")));
        Assert.Contains("Pawn record Ghost was not found in asset database.", Assert.Single(TakeErrors()).Message);
    }
}
