using System.Collections.Generic;
using System.Linq;
using GameServer.Core;

namespace GameServer.Features.Objectives;

/// <summary>Tells heists, raids and riots about their objectives. A run names its level and the catalogues that it plays there.</summary>
internal sealed class RunObjectives(ObjectiveData data) : IService
{
    /// <summary>Call this when a run starts.</summary>
    public void Reset(Call call, string level, params string[] catalogues)
    {
        var state = call.State<ObjectiveState>();
        foreach (var id in Ids(level, catalogues))
        {
            state.Objectives.Remove(id);
            state.StartedOver.Remove(id);
        }
    }

    /// <summary>An objective that was claimed during the run counts too, although its catalogue has started over since.</summary>
    public bool AllDone(Call call, string level, params string[] catalogues)
    {
        var state = call.State<ObjectiveState>();
        return Ids(level, catalogues).All(id => state.Objectives.GetValueOrDefault(id).CompletedAt > 0 || state.StartedOver.Contains(id));
    }

    private IEnumerable<string> Ids(string level, string[] catalogues) =>
        catalogues.SelectMany(catalogue => data.Config.Collections[level][catalogue].Objectives).Select(objective => objective.Id);
}
