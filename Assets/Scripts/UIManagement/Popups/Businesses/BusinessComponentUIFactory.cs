using System.Collections.Generic;
using Engine;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Hands out the pooled rows of the popup that lists the components of a business.</summary>
public sealed class BusinessComponentUIFactory(UIFactory uiFactory)
{
    public T Create<T>(T template, Transform parent) where T : CanvasComponent => uiFactory.Spawn(template, parent);

    public void ReturnAll<T>(T template, IEnumerable<T> rows) where T : CanvasComponent
    {
        foreach (var row in rows) uiFactory.Return(template, row);
    }
}
