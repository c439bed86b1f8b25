using System;

namespace Tarnwick.Middleware;

public interface IMiddleware<in T>
{
    /// <summary>Calls <paramref name="next"/>, now or later, to let the context through; without it the chain ends here.</summary>
    void Process(T context, Action next);
}
