using Engine;

namespace Tarnwick.UIManagement.InfiniteScroll.Interfaces;

/// <summary>A cell of a recycling grid.</summary>
public interface IScrollElement
{
    /// <summary>The index of what it shows at the moment.</summary>
    int Id { get; set; }

    RectTransform RectTransform { get; }
}
