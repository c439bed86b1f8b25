using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Chests;

/// <summary>
/// Lets a chest show the piece of the clock that the heist is about: the child that is named after the place. Elsewhere it shows none.
/// It starts when the chest opens.
/// </summary>
public sealed class HeistPrize : Component
{
    private ILevelEntity? _level;

    /// <summary>Where the pieces have been on show in the level, each in a child that is named after its place too.</summary>
    [Authored] private Transform? showpieces;

    public void Construct(ILevelEntity? levelEntity = null) => _level = levelEntity;

    protected override void Starting()
    {
        var place = (_level as ICityLevelEntity)?.LocationId?.Value;
        foreach (var piece in Transform.Children) piece.Object.SetActive(piece.Name == place);
        foreach (var taken in showpieces?.Children ?? []) taken.Object.SetActive(taken.Name != place);
    }
}
