using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens.Boost;

namespace Tarnwick.UIManagement.Audio.Screens;

public sealed class BoostScreenAudio : UIAudio
{
    private long _lastPickFrame;

    [Authored(Required = true)] private BoostScreenInventorySelection selection = null!;

    protected override void Waking()
    {
        Get<BoostScreen>()!.InventoryFeedback += key => Playback?.Inventory(key);
        selection.SelectedItem += _ => PlayPick(Sounds.InventoryFeedback.Select);
        selection.DeselectedItem += _ => PlayPick(Sounds.InventoryFeedback.Deselect);
    }

    // A filter picks many pieces in one frame, and their sounds would add up to a bang.
    private void PlayPick(Sounds.InventoryFeedback key)
    {
        if (_lastPickFrame != Time.Frame) Playback?.Inventory(key);
        _lastPickFrame = Time.Frame;
    }
}
