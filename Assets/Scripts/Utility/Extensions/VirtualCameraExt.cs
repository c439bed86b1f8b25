/*
 * Lets the setup of a virtual camera be written as one chain. Each method changes the camera that
 * it is given and then returns it for the next call.
 */
using Engine;

namespace Utility.Extensions;

public static class VirtualCameraExt
{
    public static VirtualCamera SetFollowPoint(this VirtualCamera camera, Transform point)
    {
        camera.Follow = point;
        return camera;
    }

    public static VirtualCamera SetLookAtPoint(this VirtualCamera camera, Transform point)
    {
        camera.LookAt = point;
        return camera;
    }

    /// <summary>Its next step jumps to the target instead of gliding there.</summary>
    public static VirtualCamera CutToTargetPoint(this VirtualCamera camera)
    {
        camera.Cut();
        return camera;
    }
}
