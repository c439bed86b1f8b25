using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens.Inventories;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the refusal of the locked get-more button. The buttons of the tab play their clicks themselves.</summary>
public sealed class GearContentAudio : UIAudio
{
    [Authored(Required = true)] private EquipmentInventoryContentSetter contentSetter = null!;

    protected override void Waking() => contentSetter.OnGetMoreClicked += available =>
    {
        if (!available) Playback?.Input(Sounds.InputFeedback.Unavailable);
    };
}
