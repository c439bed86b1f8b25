using System;

namespace Tarnwick.UIManagement.Screens;

#pragma warning disable CS0067 // Nothing raises the event yet.

// TODO: The screen has no scene yet.
public sealed class ShopScreen : UIScreen
{
    public event Action? OnCardClick;
}
