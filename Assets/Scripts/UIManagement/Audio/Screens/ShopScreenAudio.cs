/*
 * Plays a selection sound for each card click while the shop is open; the cast in Open requires
 * the owner to be a ShopScreen.
 */
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the click on a card of the shop.</summary>
public sealed class ShopScreenAudio : ScreenHook
{
    protected override void Open()
    {
        var shop = (ShopScreen)Owner;
        WhileOpen.Add(() => shop.OnCardClick += OnCardClick, () => shop.OnCardClick -= OnCardClick);
    }

    private void OnCardClick() => Playback?.Input(Sounds.InputFeedback.SelectItem);
}
