using System.Numerics;

namespace Corvane.UI3DPreview;

internal static class PreviewUtilities
{
    private const int GapBetweenPreviews = 200;

    // Far out, positions get too coarse for a still picture. By then the first places are long free again.
    private const int Places = 100;

    private static int _previewTotal;

    /// <summary>Returns a separate place for each environment, out of view of other previews' cameras.</summary>
    public static Vector3 GetPreviewWorldPosition() => new((_previewTotal++ % Places + 1) * GapBetweenPreviews, 0, 0);
}
