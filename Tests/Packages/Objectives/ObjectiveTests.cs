/*
 * Tests progress, completion and claiming of objectives, some standing alone and some in an
 * ordered catalogue. The service changes entities that the repository hands out, and each
 * completion is noted in a shared list through the entity's event.
 */
using System;
using System.Collections.Generic;
using Corvane.Objectives;

namespace Packages.Tests.Objectives;

public class ObjectiveTests
{
    private readonly ObjectiveRepository _repository;
    private readonly ObjectiveService _service;
    private readonly List<string> _calls = [];

    public ObjectiveTests()
    {
        var (first, second) = (new ObjectiveRecord { Id = "first", MaxProgress = 5 }, new ObjectiveRecord { Id = "second", MaxProgress = 1 });
        _repository = new ObjectiveRepository(
            new Dictionary<string, ObjectiveRecord> { ["global"] = new() { Id = "global", MaxProgress = 5 } },
            new Dictionary<string, ObjectiveCatalogueRecord> { ["story"] = new() { Id = "story", Records = [first, second] } });
        _service = new ObjectiveService(_repository, new ObjectiveTimeProvider());
        // Entities are hooked as they are created, so this must be in place before a test first
        // asks for one.
        _repository.OnEntityCreated += entity => entity.OnCompleted += completed => _calls.Add(completed.Id);
    }

    [Fact]
    public void CompletesAtTheMaximumOnly()
    {
        var objective = _repository.Get("global", null);
        _service.Update("global", null, 3);
        Assert.Equal((3, false), (objective.Progress, objective.Completed));
        // 3 + 3 is capped at the maximum of 5. Taking 2 away reopens the objective at 3, and
        // adding 2 completes it again, which is why the event is heard twice.
        _service.Update("global", null, 3);
        Assert.Equal((5, true), (objective.Progress, objective.Completed));
        objective.Update(-2);
        Assert.False(objective.Completed);
        objective.Update(2);
        Assert.Equal(["global", "global"], _calls);
        // This id exists only inside the catalogue, so asking for it without one throws.
        Assert.Throws<ArgumentException>(() => _service.Update("first", null, 1));
    }

    [Fact]
    public void ACatalogueGoesOnOnceAnObjectiveIsClaimed()
    {
        Assert.Equal("first", _repository.GetCurrentInCatalogue("story")!.Id);
        _service.Complete("first", "story");
        // Completing is not enough to move on; only the claim makes the second objective current.
        // After the last claim there is no current one.
        Assert.Equal("first", _repository.GetCurrentInCatalogue("story")!.Id);
        _service.Claim("first", "story");
        Assert.Equal("second", _repository.GetCurrentInCatalogue("story")!.Id);
        _service.Update("second", "story", 1);
        _service.Claim("second", "story");
        Assert.Null(_repository.GetCurrentInCatalogue("story"));
    }
}
