using System;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Utility.Exceptions;

namespace Tarnwick.Server.Core;

/// <summary>
/// How every server system reports a call that failed: the reason goes to the log, the caller gets an
/// <see cref="RpcException"/> that names system and procedure. A cancellation passes unchanged.
/// </summary>
public static class RpcFailure
{
    /// <summary>Awaits a call of that system, together with whatever is done with its reply.</summary>
    public static Task Guard(this IBackendSystem system, ILogger logger, string procedure, Func<Task> call) =>
        Guard(system.Name, logger, procedure, call);

    /// <summary>For a caller that is no system itself.</summary>
    public static async Task Guard(string name, ILogger logger, string procedure, Func<Task> call)
    {
        try
        {
            await call();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            throw Report(name, logger, procedure, failure);
        }
    }

    public static async Task<T> Guard<T>(this IBackendSystem system, ILogger logger, string procedure, Func<Task<T>> call)
    {
        try
        {
            return await call();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            throw Report(system.Name, logger, procedure, failure);
        }
    }

    private static RpcException Report(string name, ILogger logger, string procedure, Exception failure)
    {
        var tag = $"[{name}] {procedure}";
        logger.Error($"{tag}:\n{failure}");
        return new RpcException(tag);
    }
}
