/*
 * Shows the back yard and a line-up of the enemy kinds in front of the player on the crossroads.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Npcs.Spawner;

namespace Gallery.Views;

public sealed class FightViews : ILiveViews
{
    private static readonly string[] Kinds = ["Pincher", "Runner", "Guard", "Bruiser", "Tinsel"];

    public IEnumerable<LiveView> Views =>
    [
        new("Fight", () => Teleport("Places/BackYard")),
        new("Fight.enemies", MeetAllKinds),
    ];

    private static void MeetAllKinds()
    {
        Teleport("Places/Crossroads");
        for (var i = 0; i < Kinds.Length; i++)
        {
            // Sets the kinds 24 degrees apart around 25, so the headings are -23, 1, 25, 49 and
            // 73, at 4.5 metres from the origin. The 2 is the middle index of five kinds and has
            // to follow their number.
            var heading = Rotations.FromEuler(0, 25 + (i - 2) * 24, 0);
            Place($"Templates/Enemies/{Kinds[i]}", Vector3.Transform(new Vector3(0, 0, 4.5f), heading), copy => copy.Get<NpcSpawner>()!.Savable = false);
        }
    }

    private static void Place(string template, Vector3 position, Action<SceneObject> adjust) =>
        Copies.Instantiate(Content.Get<SceneObject>(template), null, copy =>
        {
            // Place and adjustments come before Inject, so that injected components already find
            // them set.
            copy.Transform.Position = position;
            adjust(copy);
            ServicesOf("Game")!.Inject(copy);
        });
}
