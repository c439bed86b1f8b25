/*
 * Groups one preview's settings; camera and light subscribe to the instances found here when their
 * environment is assigned.
 */
using Engine;

namespace Corvane.UI3DPreview;

public sealed class PreviewSettings
{
    [Authored] public PreviewCameraSettings Camera { get; private set; } = new();
    [Authored] public PreviewPerformanceSettings Performance { get; private set; } = new();
    [Authored] public PreviewLightingSettings Lighting { get; private set; } = new();
}
