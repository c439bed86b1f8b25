namespace Tarnwick.Pawns.Skin;

public enum PawnSkinRigType
{
    Small = 0,
    Medium = 1,
    Large = 2,
}
