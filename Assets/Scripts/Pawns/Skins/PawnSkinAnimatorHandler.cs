using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Skins;

/// <summary>Passes on what the figure's clips tell, such as a foot on the ground or a tool that hits.</summary>
public sealed class PawnSkinAnimatorHandler : Component
{
    public event Action<string>? OnEvent;

    [Callable]
    public void Call(string name) => OnEvent.TryInvoke(name);
}
