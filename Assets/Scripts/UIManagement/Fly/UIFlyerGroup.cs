using System.Collections.Generic;
using System.Threading.Tasks;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The flyers of one flight. After the flight has ended, confirming or discarding it does nothing.</summary>
public readonly struct UIFlyerGroup
{
    private readonly UIFlight? _flight;

    internal UIFlyerGroup(UIFlight flight) => _flight = flight;

    /// <summary>The flyers that have not arrived yet.</summary>
    public IUIFlyer[] Flyers => _flight?.Flyers ?? [];

    /// <summary>Lets the waiting flyers travel. Call it when the server has accepted the claim.</summary>
    public void Confirm()
    {
        foreach (var flyer in Flyers) flyer.Confirmed = true;
    }

    /// <summary>Removes the flyers at once. Call it when the claim has failed.</summary>
    public void Discard()
    {
        foreach (var flyer in Flyers) flyer.Discard();
    }
}

public static class UIFlyerGroupExt
{
    /// <summary>Confirms the flyers when the call succeeds, and discards them if it fails.</summary>
    public static async Task ConfirmAfter(this UIFlyerGroup[] groups, Task call)
    {
        try
        {
            await call;
        }
        catch
        {
            groups.Discard();
            throw;
        }

        groups.Confirm();
    }

    public static void Confirm(this IEnumerable<UIFlyerGroup> groups)
    {
        foreach (var group in groups) group.Confirm();
    }

    public static void Discard(this IEnumerable<UIFlyerGroup> groups)
    {
        foreach (var group in groups) group.Discard();
    }
}
