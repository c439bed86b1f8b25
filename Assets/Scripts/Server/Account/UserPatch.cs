namespace Tarnwick.Server.Account;

/// <summary>What can change about a user.</summary>
public readonly record struct UserPatch(string? DisplayName, string? GameCenterId, string? GoogleId);
