/*
 * Dresses one skin in six outfits, standing in the first row and running in the second. SkinStage
 * fills its places in order and gets as many columns as there are outfits, so the second speed
 * starts the second row. Mesh ids are put together from piece and rarity, so a new piece needs a
 * mesh for each rarity it is listed with.
 */
using System.Linq;
using Engine;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Utility.Constants;

namespace Gallery;

public sealed class Skins : Entry
{
    private static readonly string[] Street = ["StreetCap", "StreetJacket", "StreetJeans", "StreetGloves", "StreetSneakers", "StreetBadge"];
    private static readonly string[] Guard = ["GuardHelmet", "GuardVest", "GuardTrousers", "GuardGloves", "GuardBoots", "Watch"];

    private static readonly (string Rarity, string[] Gear)[] Outfits =
        [("Common", Street), ("Rare", Street), ("Epic", Street), ("Common", Guard), ("Rare", Guard), ("Epic", Guard)];

    public override string About => "the player's skin in each set of gear and each rarity, standing and running with a tool";

    public override (int Width, int Height) Size => (2200, 1400);

    public override void Show()
    {
        var stage = new SkinStage(Outfits.Length, rows: 2);
        foreach (var speed in new[] { 0, 4.8f })
        {
            foreach (var (rarity, gear) in Outfits)
            {
                var skin = stage.Add("Tarnwick", rarity);
                skin.CombineMeshes(gear.Select(piece => Content.Get<Mesh>($"Models/Gear/{piece}/{rarity}")));
                // A standing skin keeps the animator values it was created with and holds no tool.
                if (speed == 0) continue;
                new SceneObject("Bat", skin.GetEquipmentPoint(PawnEquipmentSlot.MainHand)).Add<MeshRenderer>().Mesh = Content.Get<Mesh>("Models/Tools/Bat");
                skin.AnimatorHandler.TargetVelocity = speed;
                skin.AnimatorHandler.SetBool(AnimatorConstants.Pawn.Keys.Moving, true);
                skin.AnimatorHandler.SetFloat(AnimatorConstants.Pawn.Keys.ToolWielded, 1);
            }
        }
    }
}
