using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Utility.Exceptions;

namespace Tarnwick.Utility;

/// <summary>Repeats a server call that must not get lost. The pause doubles after each failure and runs in real time.</summary>
public static class Retry
{
    public const float FirstPause = 2;
    private const float LongestPause = 30;

    /// <summary>Makes the call now, and again after each <see cref="RpcException"/>. Any other exception ends the attempts.</summary>
    public static Task UntilDone(Func<CancellationToken, Task> call, CancellationToken canceller) => Repeat(call, 0, canceller);

    /// <summary>Starts with a pause. Use it when the first attempt has already failed.</summary>
    public static Task AfterPause(Func<CancellationToken, Task> call, CancellationToken canceller) => Repeat(call, FirstPause, canceller);

    /// <summary>Awaits the first attempt only, and doesn't fail with it. Use it for a refresh after an action that has already succeeded.</summary>
    public static async Task OnceThenInBackground(Func<CancellationToken, Task> call, CancellationToken canceller)
    {
        try
        {
            await call(canceller);
        }
        catch (RpcException)
        {
            AfterPause(call, canceller).Forget();
        }
    }

    private static async Task Repeat(Func<CancellationToken, Task> call, float pause, CancellationToken canceller)
    {
        for (; ; pause = Math.Clamp(pause * 2, FirstPause, LongestPause))
        {
            if (pause > 0) await Tasks.Delay(pause, canceller, scaled: false);
            try
            {
                await call(canceller);
                return;
            }
            catch (RpcException)
            {
                // The server system has already logged the reason.
            }
        }
    }
}
