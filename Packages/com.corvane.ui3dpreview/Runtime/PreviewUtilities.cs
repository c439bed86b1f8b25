using System.Collections.Generic;
using System.Numerics;
using System.Threading;

namespace Corvane.UI3DPreview;

internal static class PreviewUtilities
{
    private const int GapBetweenPreviews = 200;

    private static readonly HashSet<int> Taken = [];

    /// <summary>
    /// Returns a separate place for each environment, out of view of other previews' cameras. It is the nearest free one, because far out
    /// positions get too coarse for a still picture.
    /// </summary>
    /// <param name="lifetime">The environment's. The place is free again after it.</param>
    public static Vector3 GetPreviewWorldPosition(CancellationToken lifetime)
    {
        var place = 1;
        while (!Taken.Add(place)) place++;
        lifetime.Register(() => Taken.Remove(place));
        return new Vector3(place * GapBetweenPreviews, 0, 0);
    }
}
