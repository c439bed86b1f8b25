/*
 * Shows the parked vehicle from two spots, the hammer at levels 1 to 5 and the crowbar in
 * mid-strike, and the hammer when holstered.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Utility.Constants;

namespace Gallery.Views;

public sealed class ItemViews : ILiveViews
{
    private const int AttackAction = 10;

    public IEnumerable<LiveView> Views =>
    [
        new("Ventura", () => Teleport(PositionOf("Places/Vehicle") + new Vector3(1, 0, -2.2f))),
        new("Ventura.service", () => Teleport("Places/Vehicle")),
        .. Enumerable.Range(1, 5).Select(level => new LiveView($"Hammer.{level}", Swing, $"gear to-tool level={level}")),
        new("Hammer.holstered", () => PlayerPawn.Teleport(PlayerPosition, Rotations.FromEuler(0, 45, 0)), "gear to-tool level=4"),
        new("Crowbar", Swing, "gear to-crowbar worn"),
    ];

    /// <summary>The player strikes the air, with the effect of his tool.</summary>
    private static void Swing()
    {
        Teleport("Places/Crossroads");
        // Keeps the player where he is on the crossroads and only turns him to heading 130.
        PlayerPawn.Teleport(PlayerPosition, Rotations.FromEuler(0, 130, 0));
        var tool = PlayerPawn.Object.GetInChildren<Tool>()!;
        // Takes the tool in hand first, then starts its effect and the strike directly, as there
        // is nothing here to hit.
        tool.Wield(nameof(ItemViews));
        tool.Effects.Play(tool.Skin.AttackEffect!, tool.Skin.AttackEffectOrientation.Position);
        PlayerPawn.SkinHandler.Skin!.AnimatorHandler.SetInteger(AnimatorConstants.Pawn.Keys.ActionType, AttackAction);
    }
}
