/*
 * Holds the player's fixed id and the account details that a patch replaces together.
 */
using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Account;

/// <summary>The signed-in player.</summary>
public sealed class UserEntity(string id)
{
    public event Action? OnUpdate;

    public string Id { get; } = id;
    public string? DisplayName { get; private set; }
    public string? GameCenterId { get; private set; }
    public string? GoogleId { get; private set; }

    /// <summary>
    /// A null in the patch clears that value.
    /// </summary>
    public void Patch(UserPatch patch)
    {
        (DisplayName, GameCenterId, GoogleId) = patch;
        // Raised even when nothing changed.
        OnUpdate.TryInvoke();
    }
}
