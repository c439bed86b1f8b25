/*
 * Stands the player beside things to gather at fixed places in the level, or between two rows with
 * one node of each listed kind.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Levels;
using Tarnwick.ResourceNodes;

namespace Gallery.Views;

public sealed class GatheringViews : ILiveViews
{
    private static readonly string[] Kinds = ["Crate", "Tree", "Scrap", "Rock", "Wreck", "Boulder", "Statue", "Strongbox", "Barrier"];

    public IEnumerable<LiveView> Views =>
    [
        new("Gathering.coins", () => Teleport(new Vector3(20, 0, -2.6f))),
        new("Gathering.crate", () => Teleport(new Vector3(20.5f, 0, 5))),
        new("Gathering.tree", () => Teleport(new Vector3(16.6f, 0, -12.3f))),
        new("Gathering.scrap", () => Teleport(new Vector3(-28.2f, 0, -31.4f))),
        new("Gathering.toohard", () => Teleport(new Vector3(0, 0, -32.8f)), "everything open; gear to-tool level=1"),
        new("Gathering.chest", () => Teleport(new Vector3(34.4f, 1.5f, -24.6f))),
        new("Gathering.kinds", ShowKinds, "everything open; gear to-tool level=5"),
    ];

    private static void ShowKinds()
    {
        var level = Get<LevelManager>().Active!;
        foreach (var (index, kind) in Kinds.Index())
            Copies.Instantiate(Content.Get<SceneObject>($"Templates/Nodes/{kind}"), level.Transform, copy =>
            {
                // The id is set before Inject, so that the node has its own by then, such as
                // gallery-Tree. The names in Kinds must differ for the ids to differ.
                copy.Get<ResourceNode>()!.Id = $"gallery-{kind}";
                // The first five stand 3.2 apart from x = -6 to 6.8 at z = 2.6; the other four
                // begin again at -6 with z = -2.6.
                copy.Transform.SetPose(new Vector3(index % 5 * 3.2f - 6, 0, index < 5 ? 2.6f : -2.6f), Rotations.FromEuler(0, 180, 0));
                ServicesOf(level.Id)!.Inject(copy);
            });
        Teleport(Vector3.Zero);
    }
}
