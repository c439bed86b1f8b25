using System;

namespace Engine;

/// <summary>The size that an element asks for along one axis. Negative numbers mean that it asks for nothing.</summary>
/// <param name="Min">It must not be smaller.</param>
/// <param name="Preferred">Its size when there is room.</param>
/// <param name="Flexible">Its share of what is left over.</param>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    public static readonly LayoutSize None = new(-1, -1, -1);
}

/// <summary>A component that tells how large its rectangle should be.</summary>
public interface ILayoutElement
{
    /// <summary>If several components of an object ask for a size, the highest priority wins. Among equals the largest size wins.</summary>
    int LayoutPriority => 0;

    /// <summary>Called after all children have been measured. When heights are measured, the widths are final.</summary>
    LayoutSize Measure(Axis axis);
}

/// <summary>A component that arranges its children or resizes its own rectangle.</summary>
public interface ILayoutController
{
    /// <summary>True if it resizes its own rectangle. These components run before those that only arrange children.</summary>
    bool SizesItself => false;

    /// <summary>Called after all parents have been arranged along this axis.</summary>
    void Arrange(Axis axis);
}

/// <summary>Caches the measured sizes while a tree is laid out.</summary>
internal static class LayoutSizes
{
    /// <summary>An element that asks for nothing keeps its own size, unless it is to be stretched.</summary>
    public static LayoutSize Of(RectTransform rect, Axis axis, bool stretched = false)
    {
        var (min, preferred, flexible) = (-1f, -1f, -1f);
        var (minRank, preferredRank, flexibleRank) = (int.MinValue, int.MinValue, int.MinValue);
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].Enabled) continue;
            var size = element.Measure(axis);
            var rank = element.LayoutPriority;
            Take(size.Min, rank, ref min, ref minRank);
            Take(size.Preferred, rank, ref preferred, ref preferredRank);
            Take(size.Flexible, rank, ref flexible, ref flexibleRank);
        }
        if (preferred < 0 && min < 0 && !stretched) min = rect.OwnSize(axis);
        min = Math.Max(min, 0);
        return new LayoutSize(min, Math.Max(preferred, min), Math.Max(flexible, 0));
    }

    private static void Take(float value, int rank, ref float best, ref int bestRank)
    {
        if (value < 0 || rank < bestRank) return;
        best = rank > bestRank ? value : Math.Max(best, value);
        bestRank = rank;
    }
}
