/*
 * Pairs a framing with the priority by which CameraProfileManager ranks it. The instance passed to
 * AddShowcase is also the one to pass to RemoveShowcase.
 */
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Somebody's wish for the camera that shows things off.</summary>
public sealed class CameraShowcaseProfile
{
    public CameraShowcaseProfile()
    {
    }

    public CameraShowcaseProfile(int priority, CameraShowcaseProfileRecord record) => (Priority, Record) = (priority, record);

    [Authored] public int Priority { get; private set; }
    [Authored(Required = true)] public CameraShowcaseProfileRecord Record { get; private set; } = null!;
}
