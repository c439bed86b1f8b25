namespace Tarnwick.Tests.Levels;

/// <summary>The first level as it is shipped, with the real player in it.</summary>
public sealed class ChapterOneTests : TownTests
{
    public ChapterOneTests() => Play("everything open");

    [Fact]
    public void ThePlayerCanWalkToEveryPlace() => Assert.All(Markers(), place => Visit(place, within: 0));

    [Fact]
    public void TheLevelIsClosedByThingsThatCanBeSeen() => AssertClosed();

    [Fact]
    public void HousesSeldomHideThePlayer() => AssertSeldomHidden(Root("Floor"), leastPlaces: 800);
}
