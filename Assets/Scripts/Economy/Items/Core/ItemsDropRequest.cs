using Tarnwick.Pawns;

namespace Tarnwick.Economy.Items.Core;

/// <summary>Items that drop from an object in the world to a pawn.</summary>
/// <param name="Source">The object that the items come from.</param>
/// <param name="Receiver">Only a living pawn receives anything.</param>
/// <param name="Items">What drops.</param>
/// <param name="OffsetY">The height of the drop above its source.</param>
/// <param name="AutoConfirm">The items count as received without waiting for the server.</param>
public readonly record struct ItemsDropRequest(ITarget Source, ITarget Receiver, ItemContainer[] Items, float OffsetY = 0, bool AutoConfirm = false);
