using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Components.ObjectiveContainers;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.CelebrationHeaders;

public sealed class CelebrationHeaderStyleRecord : Asset
{
    [Authored] public float CelebrationDuration { get; private set; } = 3;
}

/// <summary>A title over a row of objectives, which can celebrate for a fixed time.</summary>
public sealed class CelebrationHeader : CanvasComponent
{
    private Tween? _celebration;

    [Authored(Required = true)] private Animator animator = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private CelebrationHeaderStyleRecord styleRecord = null!;
    [Authored(Required = true)] private ObjectiveContainer[] objectives = [];

    /// <summary>It is not raised for a celebration that was cut short by disabling the header.</summary>
    public event Action? OnCelebrated;

    public bool Celebrating => _celebration.Running();

    public string Title
    {
        get => title.Text;
        set => title.Text = value;
    }

    /// <summary>A call during a celebration starts its time anew.</summary>
    public void Celebrate()
    {
        _celebration?.Kill();
        animator.SetBool(AnimatorConstants.Celebrate, true);
        _celebration = Tweens.Later(styleRecord.CelebrationDuration, End).For(this).Unscaled();

        void End()
        {
            animator.SetBool(AnimatorConstants.Celebrate, false);
            OnCelebrated.TryInvoke();
        }
    }

    /// <summary>Shows a single tile with a plain icon and returns it.</summary>
    public ObjectiveContainer SetObjective(AssetReference sprite)
    {
        ShowTiles(1);
        objectives[0].Override(sprite);
        return objectives[0];
    }

    /// <summary>Objectives beyond the number of tiles are left out. An empty list changes nothing.</summary>
    public void SetObjectives(IReadOnlyList<ObjectiveEntity>? entities)
    {
        if (entities is not { Count: > 0 }) return;
        ShowTiles(entities.Count);
        for (var i = 0; i < objectives.Length; i++) objectives[i].Entity = i < entities.Count ? entities[i] : null;
    }

    protected override void Disabling()
    {
        _celebration?.Kill();
        animator.SetBool(AnimatorConstants.Celebrate, false);
    }

    private void ShowTiles(int count)
    {
        for (var i = 0; i < objectives.Length; i++) objectives[i].Object.SetActive(i < count);
    }
}
