using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Npcs.Behaviours;

/// <summary>One small task of an NPC. The brain runs one at a time.</summary>
public interface INpcBehaviour
{
    /// <summary>A short label for developers.</summary>
    string Info { get; }

    bool Stopped { get; }

    /// <summary>Raised when the task is done, but not when it is stopped.</summary>
    event Action<INpcBehaviourResponse>? OnFinish;

    void Start();

    void Update();

    void Stop();
}

public interface INpcBehaviourRequest
{
    Npc Npc { get; }
}

/// <summary>Its type tells the brain which kind of behaviour has finished.</summary>
public interface INpcBehaviourResponse;

public abstract class NpcBehaviour<TResponse>(string info) : INpcBehaviour where TResponse : struct, INpcBehaviourResponse
{
    private static readonly INpcBehaviourResponse Response = default(TResponse);

    public event Action<INpcBehaviourResponse>? OnFinish;

    public string Info => info;
    public bool Stopped { get; private set; }

    public void Start()
    {
        Stopped = false;
        SetUp();
    }

    public abstract void Update();

    public void Stop()
    {
        Stopped = true;
        CleanUp();
    }

    protected abstract void SetUp();

    protected abstract void CleanUp();

    protected void Finish()
    {
        Stop();
        OnFinish.TryInvoke(Response);
    }
}
