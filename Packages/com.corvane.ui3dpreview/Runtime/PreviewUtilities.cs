using System.Numerics;

namespace Corvane.UI3DPreview;

internal static class PreviewUtilities
{
    private const int GapBetweenPreviews = 200;

    // Far out, positions get too coarse for a still picture. By then the first places are long free again.
    private const int Places = 100;

    private static int _previewTotal;

    /// <summary>A place of its own for each environment, where no other preview's camera looks.</summary>
    public static Vector3 GetPreviewWorldPosition() => new((_previewTotal++ % Places + 1) * GapBetweenPreviews, 0, 0);
}
