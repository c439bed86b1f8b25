using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.UIManagement;

public readonly record struct CreateUIResourceRequest(Transform Parent, UIResource Template, IItemEntity Item);

/// <summary>Makes the counters of the resource panel.</summary>
public sealed class UIResourceFactory(Container container)
{
    /// <summary>The new counter is switched off and is named after its item's id.</summary>
    public UIResource Create(CreateUIResourceRequest request)
    {
        var counter = container.Instantiate(request.Template, request.Parent, request.Item);
        counter.Name = counter.ResourceId;
        counter.Hide();
        return counter;
    }
}
