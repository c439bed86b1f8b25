using System;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Utility.Exceptions;

namespace Tarnwick.Server.Core;

/// <summary>
/// Reports failed calls for all server systems. It logs the cause and throws an <see cref="RpcException"/> that names the system and
/// the procedure. Cancellation passes through unchanged.
/// </summary>
public static class RpcFailure
{
    /// <summary>Runs a system's call, including the code that handles its reply.</summary>
    public static Task Guard(this IBackendSystem system, ILogger logger, string procedure, Func<Task> call) =>
        Guard(system.Name, logger, procedure, call);

    /// <summary>Use this overload when the caller isn't a system.</summary>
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
