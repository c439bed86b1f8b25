using System.Numerics;
using System.Threading;
using Tarnwick.CameraService;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;

namespace Workbench;

public static partial class Driver
{
    /// <summary>Opens the city map from wherever the player is, as the end of a run does.</summary>
    public static void OpenMap() => Wait(Get<WorldManager>().OpenAsync(new WorldManagerOpenRequest(Refresh: true), CancellationToken.None));

    /// <summary>Clicks the middle of a district on the open map, by the name of its object: "Docks". It can also be selected with the keyboard.</summary>
    public static void ClickDistrict(string name)
    {
        if (UsesKeys)
        {
            PressWithKeys(Find<District>(name).Button.RectTransform);
            return;
        }
        var pixel = Get<CameraManager>().WorldCamera.WorldToScreen(Find<District>(name).Position);
        Click(new Vector2(pixel.X, pixel.Y));
    }
}
