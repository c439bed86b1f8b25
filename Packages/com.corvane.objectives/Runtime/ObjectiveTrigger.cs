using Corvane.Utility;
using Engine;

namespace Corvane.Objectives;

/// <summary>Adds progress when an event of the scene calls it. The game uses <c>Tarnwick.Objectives.ObjectiveTrigger</c> instead.</summary>
[YieldsShortName]
public class ObjectiveTrigger : Component
{
    private IObjectiveService _service = null!;

    [Authored] public UpdateObjectiveProgressRequest[] Requests { get; internal set; } = [];

    public void Construct(IObjectiveService service) => _service = service;

    [CalledByEvent]
    public void Trigger()
    {
        foreach (var request in Requests) _service.Update(request.Id, request.CatalogueId, request.Progress);
    }
}
