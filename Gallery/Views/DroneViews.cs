/*
 * Shows the town from the drone: the overview screen, the four corners, and the panels for works
 * and businesses below. FlyUp waits until the drone has stopped toggling, because looking and
 * clicking depend on where the camera ends up. The throw view only presses the button and does not
 * wait, so it catches the start.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Tarnwick.CameraService;
using Tarnwick.Drone;

namespace Gallery.Views;

public sealed class DroneViews : ILiveViews
{
    private const string Town = "everything open; business bus-bakery 2 parts=3 idle=9000; business bus-diner 1 idle=400";

    private static readonly Vector3 Bakery = new(22.5f, 0, 11.5f);

    public IEnumerable<LiveView> Views =>
    [
        new("OverviewScreen", FlyUp, Town),
        new("OverviewScreen.locked", FlyUp, "story before c1-scrap; feature drone"),
        new("OverviewScreen.map", () => { FlyUp(); Press("OverviewScreen/Map"); }, "everything open; half the city; income 3600"),
        new("Drone.throw", () => Press("Town/Overview"), Town),
        new("Drone.northEast", () => LookAtCorner(1, 1), Town),
        new("Drone.northWest", () => LookAtCorner(-1, 1), Town),
        new("Drone.southEast", () => LookAtCorner(1, -1), Town),
        new("Drone.southWest", () => LookAtCorner(-1, -1), Town),
        new("DronePanel.workshop", FinishJobs, $"{Town}; workshop 2 slots=2; craft rec-planks 4; craft rec-planks 2"),
        new("DronePanel.menu", SelectBakery, Town),
        new("DronePanel.upgrading", SelectBakery, "everything open; business bus-bakery 1 parts=2 upgrading=600"),
    ];

    private static void FlyUp()
    {
        var drone = Get<DroneManager>();
        drone.Open();
        RunUntil(() => !drone.Toggling);
    }

    private static void LookAtCorner(float east, float north)
    {
        FlyUp();
        // Moves 1000 along both axes from the present place, so (-1, 1) adds (-1000, 0, 1000).
        // With a duration of 0 there is no glide to wait for.
        Get<TouchCameraControls>().MoveCamera(Get<CameraManager>().Position + new Vector3(east, 0, north) * 1000, duration: 0);
        Wheel(-10);
    }

    private static void FinishJobs()
    {
        Place("Templates/Works/Workshop", new Vector3(22, 0, -14));
        // The hour passes before the flight, so that the saved craft jobs can run out first.
        SkipTime(TimeSpan.FromHours(1));
        FlyUp();
    }

    private static void SelectBakery()
    {
        FlyUp();
        // A pixel is only right for the camera's present place, so it is worked out after the
        // flight.
        var pixel = Get<CameraManager>().WorldCamera.WorldToScreen(Bakery);
        Click(new Vector2(pixel.X, pixel.Y));
    }
}
