using System.Numerics;
using Engine;

namespace Tarnwick.Tutorial;

/// <summary>A speech bubble in the world. Unlike a dialogue, it doesn't stop the player.</summary>
public sealed class TalkBubble : Component
{
    private const float PopSeconds = 0.25f;

    [Authored(Required = true)] private Transform bubble = null!;

    [Callable]
    public void Show()
    {
        Tweens.Kill(this);
        bubble.Object.SetActive(true);
        bubble.ScaleTo(1, PopSeconds).From(Vector3.Zero).Ease(Ease.OutBack).For(this);
    }

    [Callable]
    public void Hide()
    {
        Tweens.Kill(this);
        bubble.ScaleTo(0, PopSeconds).Ease(Ease.InBack).For(this).OnComplete(() => bubble.Object.SetActive(false));
    }
}
