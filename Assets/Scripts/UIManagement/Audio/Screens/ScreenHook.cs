using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Stands beside a screen's <see cref="ScreenAudio"/> and adds that screen's own sounds while it is open.</summary>
public abstract class ScreenHook : UIAudio
{
    protected UIScreen Owner { get; private set; } = null!;

    /// <summary>These subscriptions end when the screen closes.</summary>
    protected Subscriptions WhileOpen { get; private set; } = null!;

    public void Construct(UIScreen screen) => (Owner, WhileOpen) = (screen, new Subscriptions(this));

    protected abstract void Open();

    protected override void Waking()
    {
        Owner.OnOpenPersistent += Open;
        Owner.OnClosePersistent += WhileOpen.Clear;
    }
}
