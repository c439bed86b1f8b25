/*
 * Checks, for three kinds of wait, that cancelling a token doesn't run the waiter's remaining code
 * inside the call to Cancel; it has to wait for the next frame.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Engine.Tests;

public class TaskTests : EngineTest
{
    [Fact]
    public void WhoeverCancelsAWaitIsNotInterruptedByIt()
    {
        foreach (var wait in (Func<CancellationToken, Task>[])
            [token => Tasks.Delay(9, token), token => Tasks.WaitUntil(() => false, token), token => new TaskCompletionSource().Task.Attach(token)])
        {
            var steps = new List<string>();
            var source = new CancellationTokenSource();
            // Runs Wait up to its await, so the wait is already pending when Cancel is called.
            Wait().Forget();
            source.Cancel();
            steps.Add("after Cancel");
            Frames(1);
            // Had the waiter gone on within Cancel, its entry would stand first.
            Assert.Equal(["after Cancel", "waiter"], steps);

            async Task Wait()
            {
                try
                {
                    await wait(source.Token);
                }
                finally
                {
                    steps.Add("waiter");
                }
            }
        }
    }
}
