using System.Linq;
using Engine;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Utility.Constants;

namespace Gallery;

public sealed class Skins : Entry
{
    private static readonly (string Caption, string[] Gear)[] Outfits =
    [
        ("bare", []),
        ("cap", ["Gear/StreetCap"]),
        ("hiker", ["Gear/StreetCap", "Gear/GuardBoots", "Clothes/Backpack"]),
        ("helmet", ["Gear/GuardHelmet"]),
        ("guard", ["Gear/GuardHelmet", "Gear/GuardVest", "Gear/GuardGloves", "Gear/GuardBoots"]),
    ];

    public override string About => "the player's skin with gear merged into it, standing and running with a tool";

    public override (int Width, int Height) Size => (1600, 1000);

    public override void Show()
    {
        var stage = new SkinStage(Outfits.Length, rows: 2);
        foreach (var speed in new[] { 0, 4.8f })
        {
            foreach (var (caption, gear) in Outfits)
            {
                var skin = stage.Add("Tarnwick", caption);
                skin.CombineMeshes(gear.Select(piece => Content.Get<Mesh>($"Models/People/{piece}")));
                if (speed == 0) continue;
                new SceneObject("Bat", skin.GetEquipmentPoint(PawnEquipmentSlot.MainHand)).Add<MeshRenderer>().Mesh = Content.Get<Mesh>("Models/Tools/Bat");
                skin.AnimatorHandler.TargetVelocity = speed;
                skin.AnimatorHandler.SetBool(AnimatorConstants.Pawn.Keys.Moving, true);
                skin.AnimatorHandler.SetFloat(AnimatorConstants.Pawn.Keys.ToolWielded, 1);
            }
        }
    }
}
