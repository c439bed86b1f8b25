namespace Corvane.Nimbrel.Authentication;

/// <summary>What proves a player's identity where the platform signs it instead of giving a code.</summary>
public record struct GameCenterCredentials(
    string BundleId, string PlayerId, string PublicKeyUrl, string Salt, string Signature, string Timestamp);
