/*
 * Drives the level label and experience bar of the store. Show records the starting level and must
 * come before Refresh, which compares the catalogue against it. When the level has risen, Refresh
 * fills the bar and opens a popup, and the popup's callback, StartNextLevel, empties the bar and
 * shows the new experience.
 */
using System;
using Engine;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.UnlockedFree;

namespace Tarnwick.UIManagement.Screens.CampaignShop;

/// <summary>Shows the store's level and experience, and celebrates a new level.</summary>
public sealed class CampaignShopProgress : CanvasComponent
{
    private PopupsManager _popups = null!;
    private ShopCatalogEntity _catalog = null!;
    private int _shownLevel;

    [Authored(Required = true)] private Label shopLevelLabel = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;

    public void Construct(PopupsManager popups) => _popups = popups;

    /// <summary>Starts from the catalogue's present level, without a celebration.</summary>
    public void Show(ShopCatalogEntity catalog) => (_catalog, _shownLevel) = (catalog, catalog.Level);

    public void Refresh()
    {
        if (_catalog.Level <= _shownLevel)
        {
            ShowExperience();
            return;
        }
        // Stored before the popup opens, so a further refresh at the same level does not celebrate
        // again. A jump of several levels opens one popup, for the highest.
        _shownLevel = _catalog.Level;
        progressBar.SetProgress(1);
        _popups.Open<UnlockedFreePopup>(new OpenRequest { Context = new UnlockedFreePopupContext(_shownLevel, StartNextLevel) });
    }

    private void StartNextLevel()
    {
        progressBar.SetProgressInstant(0);
        ShowExperience();
    }

    private void ShowExperience()
    {
        var (from, experience, goal) = (_catalog.PreviousLevelExperience, _catalog.Experience, _catalog.NextLevelDefinition.ExperienceToUnlock);
        shopLevelLabel.Text = $"store lvl {_shownLevel}";
        progressBar.Title?.Text = _catalog.MaxLevelReached ? "Max Level" : $"XP {experience}/{goal}";
        // The share covers the present level only: from 100 to 300, an experience of 150 gives 50
        // / 200 = 0.25. The maximum level skips the division.
        if (_catalog.MaxLevelReached) progressBar.SetProgressInstant(1);
        else progressBar.SetProgress(Math.Clamp((float)(experience - from) / (goal - from), 0, 1));
    }
}
