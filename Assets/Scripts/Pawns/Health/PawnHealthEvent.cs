using Engine;

namespace Tarnwick.Pawns.Health;

/// <summary>What happens when health has dropped to a percentage.</summary>
[Authored]
public struct PawnHealthEvent
{
    public int Percentage { get; set; }
    public AuthoredEvent? OnReach { get; set; }
}
