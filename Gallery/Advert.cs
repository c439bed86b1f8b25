/*
 * Shows one town advert: the first argument that doesn't start with a digit names it, and without
 * one it's the Bakery.
 */
using System.Linq;
using Engine;
using Tarnwick.UIManagement.Screens;

namespace Gallery;

public sealed class Advert() : Page("UI/Kit/Screen")
{
    public override string About => "an advert of the town: Bakery, Diner or Market";

    protected override void Fill(SceneObject shown) =>
        Add($"UI/Adverts/{Arguments.FirstOrDefault(word => !char.IsDigit(word[0])) ?? "Bakery"}", shown.Transform).Get<TownAdvert>()!.Play(5);
}
