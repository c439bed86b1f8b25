using System;
using System.Net.Http;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core.Login;

namespace Tarnwick.Core.Loading;

/// <summary>
/// Runs what a session needs before the player can play. A step that fails is never skipped: the player tries it again
/// or leaves the session.
/// </summary>
public sealed class SessionSteps(ILogger logger, LoginService loginService, FailedStepDialog dialog, CancellationToken session)
{
    /// <summary>Ends when the step has succeeded, or with the session.</summary>
    public async Task Run(string problem, Func<CancellationToken, Task> step)
    {
        while (true)
        {
            string advice;
            try
            {
                await step(session).Attach(session);
                return;
            }
            catch (Exception failure) when (!session.IsCancellationRequested)
            {
                logger.Error($"[SessionSteps] {problem}:\n{failure}");
                advice = IsConnection(failure) ? "Check your connection and try again." : "Try again.";
            }
            if (await dialog.AskToRetry($"{problem}. {advice}", "Sign out", session)) continue;
            await loginService.TerminateSessionAsync(App.Exit);
            throw new OperationCanceledException();
        }
    }

    private static bool IsConnection(Exception? failure) =>
        failure is not null && (failure is HttpRequestException or TimeoutException or WebSocketException || IsConnection(failure.InnerException));
}
