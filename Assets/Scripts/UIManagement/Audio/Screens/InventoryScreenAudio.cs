/*
 * Forwards each key from the inventory screen's feedback event to the playback unchanged.
 */
using Tarnwick.UIManagement.Screens.Inventories;

namespace Tarnwick.UIManagement.Audio.Screens;

public sealed class InventoryScreenAudio : UIAudio
{
    protected override void Waking() => Get<InventoryScreen>()!.InventoryFeedback += key => Playback?.Inventory(key);
}
