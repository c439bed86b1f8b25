using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Chests;

/// <summary>Lets a chest show the piece of the clock that the heist is about: the child that is named after the place. Elsewhere it shows none.</summary>
public sealed class HeistPrize : Component
{
    private ILevelEntity? _level;

    public void Construct(ILevelEntity? levelEntity = null) => _level = levelEntity;

    protected override void Starting()
    {
        var place = (_level as ICityLevelEntity)?.LocationId?.Value;
        foreach (var piece in Transform.Children) piece.Object.SetActive(piece.Name == place);
    }
}
