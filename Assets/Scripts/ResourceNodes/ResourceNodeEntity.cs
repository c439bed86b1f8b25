using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.ResourceNodes;

// TODO: The node's definition and its health aren't mirrored from the server yet.
public sealed class ResourceNodeEntity
{
    public IReadOnlyList<IItemEntity> Resources { get; set; } = [];

    public int Stage { get; set; }

    public int TotalStages { get; set; }
}
