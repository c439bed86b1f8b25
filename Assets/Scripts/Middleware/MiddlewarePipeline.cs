using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Middleware;

/// <summary>Asks its middlewares in order and acts only when all let the context through. It runs one chain at a time.</summary>
public sealed class MiddlewarePipeline<T>
{
    private readonly List<IMiddleware<T>> _middlewares = [];
    private int _current;

    public void Use(IMiddleware<T> middleware) => _middlewares.Add(middleware);

    public void Execute(T context, Action? finalAction)
    {
        _current = 0;
        Step(context, finalAction);
    }

    private void Step(T context, Action? finalAction)
    {
        if (_current >= _middlewares.Count) finalAction.TryInvoke();
        else _middlewares[_current++].Process(context, () => Step(context, finalAction));
    }
}
