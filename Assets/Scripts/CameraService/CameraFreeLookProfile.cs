/*
 * Pairs a pose with the priority by which CameraProfileManager ranks it. Both setters are private,
 * so other classes cannot change the rank of a listed profile.
 */
using Engine;

namespace Tarnwick.CameraService;

/// <summary>Somebody's wish for the camera that follows the player.</summary>
public sealed class CameraFreeLookProfile
{
    public CameraFreeLookProfile()
    {
    }

    public CameraFreeLookProfile(int priority, CameraFreeLookProfileRecord record) => (Priority, Record) = (priority, record);

    [Authored] public int Priority { get; private set; }
    [Authored(Required = true)] public CameraFreeLookProfileRecord Record { get; private set; } = null!;
}
