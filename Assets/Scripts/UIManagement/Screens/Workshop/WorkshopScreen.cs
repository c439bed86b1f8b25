using System;

namespace Tarnwick.UIManagement.Screens.Workshop;

#pragma warning disable CS0067 // Nothing raises the event yet.

// TODO: The screen has no scene yet.
public sealed class WorkshopScreen : UIScreen
{
    public event Action? OnUpgradeButtonShow;

    public void OpenRecipe(Tarnwick.Economy.Items.Core.ItemContainer item)
    {
    }
}
