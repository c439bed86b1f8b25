/*
 * Shows the battle pass screen on its four tabs, at different levels and claims, and what its info
 * and buy buttons open.
 */
using System.Collections.Generic;
using Tarnwick.UIManagement.Screens.BattlePass;

namespace Gallery.Views;

public sealed class PassViews : ILiveViews
{
    /// <summary>
    /// The saved passes differ in what is left to claim: 1 of 3, 4 of 5, and all 10.
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("BattlePassScreen", () => Open("BusinessTab"), "everything open; pass pass-business-1 3 claimed=1; bought offer-pass-business-epic"),
        new("BattlePassScreen.user", () => Open("UserTab")),
        new("BattlePassScreen.vehicle", () => Open("VehicleTab"), "everything open; pass pass-vehicle-1 5 claimed=4"),
        new("BattlePassScreen.campaign", () => Open("CampaignTab"), "everything open; pass pass-campaign-1 10 claimed=10"),
        new("BattlePassScreen.info", () => { Open("CampaignTab"); Press("Banner/Info"); }),
        new("BattlePassScreen.offer", () =>
        {
            Open("BusinessTab");
            Press("Legendary/Buy");
        }),
    ];

    private static void Open(string tab)
    {
        // The tabs belong to the screen, so it has to be open before one is pressed.
        OpenScreen<BattlePassScreen>();
        Press(tab);
    }
}
