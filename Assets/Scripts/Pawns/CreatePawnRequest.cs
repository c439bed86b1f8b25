using Engine;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.Pawns;

/// <summary>The record that counts is the one that the id names.</summary>
public readonly record struct CreatePawnRequest(
    PawnId Id, Pawn Template, PawnRecord Record, AssetKey SkinAssetKey, Transform? Parent, Transform SpawnPoint);
