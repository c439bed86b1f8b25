using System.Numerics;
using Engine;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Audio;

public enum StageQueryMode
{
    /// <summary>The node sounds once at least so many stages are gone.</summary>
    StartAt = 0,

    /// <summary>The node sounds while fewer stages are gone.</summary>
    EndAt = 1,

    LifeTime = 2,
}

/// <summary>A sound that a resource node makes in some of its stages, such as a wreck that hisses once it is dented.</summary>
public sealed class ResourceObjectSound : WorldObjectSound
{
    private ResourceNode _node = null!;

    [Authored] private StageQueryMode activation;

    /// <summary>The number of gone stages that the mode compares with.</summary>
    [Authored] private int activationCrossover;

    private bool ValidStage => activation switch
    {
        StageQueryMode.StartAt => GoneStages >= activationCrossover,
        StageQueryMode.EndAt => GoneStages < activationCrossover,
        _ => true,
    };

    private int GoneStages => _node.Entity.TotalStages - _node.Entity.Stage;

    public void Construct(ResourceNode node) => _node = node;

    // The sound leaves its node, whose shaking and shrinking would otherwise move the trigger.
    protected override void Starting()
    {
        if (Transform.Parent is not { } parent) return;
        var place = new Vector3(parent.Position.X, Transform.Position.Y, parent.Position.Z);
        Transform.SetParent(null);
        Transform.Position = place;
    }

    protected override void Enabling()
    {
        base.Enabling();
        _node.OnDestroying += Terminate;
        _node.OnDestroyed.Add(Terminate);
        _node.OnStageChanged.Add(OnStageChanged);
    }

    protected override void Disabling()
    {
        base.Disabling();
        _node.OnDestroying -= Terminate;
        _node.OnDestroyed.Remove(Terminate);
        _node.OnStageChanged.Remove(OnStageChanged);
    }

    protected override void OnEnter()
    {
        if (ValidStage) Play();
    }

    private void OnStageChanged()
    {
        if (!ValidStage) Stop();
        else if (!Voice.Playing) Play();
    }

    private void Terminate()
    {
        Stop();
        Object.Destroy();
    }
}
