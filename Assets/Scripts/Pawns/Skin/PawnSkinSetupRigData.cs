using System.Numerics;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Pawns.Skin;

/// <summary>For those who build skins: where hitbox and points go on a kind of skeleton.</summary>
[Authored]
public sealed class PawnSkinSetupRigData : Asset
{
    public int Layer { get; set; }
    public Material? Material { get; set; }
    public Vector3 ColliderCenter { get; set; } = new(0, 0.9f, 0);
    public float ColliderRadius { get; set; } = 0.3f;
    public float ColliderHeight { get; set; } = 1.8f;
    public string PeakParentName { get; set; } = "Head";
    public string BodyParentName { get; set; } = "Body.CTRL";
    public string HolsterParentName { get; set; } = "Shoulder.MAIN";
    public string MainHandParentName { get; set; } = "Humanoid";
    public Orientation? PeakOrientation { get; set; }
    public Orientation? BodyOrientation { get; set; }
    public Orientation? HolsterOrientation { get; set; }
    public Orientation? MainHandOrientation { get; set; }
}
