/*
 * Opens the gacha through its transition manager and passes on the authored return type, which is
 * Drone unless the level sets another.
 */
using Engine;
using Tarnwick.Gacha;

namespace Tarnwick.Interactions.ClickActions;

public sealed class OpenGachaAction : Component, IAction
{
    private GachaTransitionManager _gacha = null!;

    [Authored] private GachaTransitionReturnType returnType = GachaTransitionReturnType.Drone;

    public void Construct(GachaTransitionManager gacha) => _gacha = gacha;

    [Callable]
    public void Execute() => _gacha.Open(returnType);
}
