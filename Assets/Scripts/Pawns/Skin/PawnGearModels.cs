using Engine;

namespace Tarnwick.Pawns.Skin;

/// <summary>For those who build gear: the body that it has to fit.</summary>
public sealed class PawnGearModels : Asset
{
    [Authored] public SkinnedRenderer? NakedMeshRenderer { get; private set; }
}
