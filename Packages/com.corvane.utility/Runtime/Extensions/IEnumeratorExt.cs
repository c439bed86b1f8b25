/*
 * Wraps two shared wait objects in iterators for code that expects an IEnumerator. Calling a
 * method creates a new iterator; yielding the field itself avoids that.
 */
using System.Collections;
using Engine;

namespace Corvane.Utility;

/// <summary>Waits that every routine may share: yielding them allocates nothing.</summary>
public static class IEnumeratorExt
{
    public static readonly WaitForEndOfFrame WaitForEndOfFrameDelay = new();
    public static readonly WaitForPhysicsStep WaitForFixedUpdateDelay = new();

    public static IEnumerator WaitForEndOfFrame()
    {
        yield return WaitForEndOfFrameDelay;
    }

    public static IEnumerator WaitForFixedUpdate()
    {
        yield return WaitForFixedUpdateDelay;
    }
}
