using Engine;
using Tarnwick.Core;

namespace Tarnwick.Worlds;

/// <summary>Lets authored events start and end slow motion. During a pause the change waits until the game resumes.</summary>
public sealed class TimeScaleChanger : Component
{
    private GameManager _gameManager = null!;
    private Tween? _fadeTween;
    private float _fadeTarget;

    [Authored] private float fadeDuration = 0.5f;

    private bool Paused => _gameManager.State == GameManager.GameState.Paused;

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    [Callable]
    public void Set(float timeScale)
    {
        if (Paused) _gameManager.PreviousTimeScale = timeScale;
        else _gameManager.SetTimeScale(timeScale);
    }

    [Callable]
    public void Fade(float timeScale)
    {
        _gameManager.PreviousTimeScale = _fadeTarget = timeScale;
        if (Paused) return;
        _fadeTween?.Kill();
        _fadeTween = Tweens.Run(Time.Scale, timeScale, fadeDuration, scale => Time.Scale = scale).Unscaled().OnKill(() => _fadeTween = null);
    }

    protected override void Waking() => _gameManager.OnPause += OnPause;

    protected override void Destroying()
    {
        _gameManager.OnPause -= OnPause;
        _fadeTween?.Kill();
    }

    /// <summary>A running fade would set the paused game in motion again.</summary>
    private void OnPause()
    {
        if (_fadeTween is null) return;
        _fadeTween.Kill();
        _gameManager.PreviousTimeScale = _fadeTarget;
    }
}
