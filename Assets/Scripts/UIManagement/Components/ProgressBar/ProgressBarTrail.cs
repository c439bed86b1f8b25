using System.Numerics;
using Corvane.PoolManagement;
using Engine;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>One effect at the edge of a bar's fill, borrowed from the pool for as long as the edge moves.</summary>
internal sealed class ProgressBarTrail(PoolManager pools)
{
    private (ParticleSystem Template, ParticleSystem Copy)? _borrowed;

    public void Play(ParticleSystem? template, RectTransform? pivot)
    {
        if (template is null || pivot is null) return;
        _borrowed ??= (template, pools.SpawnAt(template, pivot, Vector2.Zero));
        _borrowed.Value.Copy.Play();
    }

    public void Return()
    {
        if (_borrowed is not var (template, copy)) return;
        _borrowed = null;
        copy.Stop();
        pools.Return(template, copy);
    }
}
