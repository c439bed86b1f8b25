using Tarnwick.Levels;

namespace Tarnwick.Tests.Levels;

/// <summary>Each chapter's level as it is when the chapter begins, with the real player in it.</summary>
public sealed class ChapterLevelTests : TownTests
{
    [Theory]
    [InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6), InlineData(7)]
    public void TheLevelIsClosedByThingsThatCanBeSeenAndAllGoodsCanBeReached(int chapter)
    {
        Play($"chapter {chapter}");
        Assert.Equal($"lvl-main-c{chapter}", Get<LevelManager>().Active!.Entity.Id);
        AssertClosed();
        AssertReachable();
    }
}
