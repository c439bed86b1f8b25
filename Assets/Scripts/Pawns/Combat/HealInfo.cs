/*
 * Carries the amount of one heal as an immutable value.
 */
namespace Tarnwick.Pawns.Combat;

public readonly record struct HealInfo(int Amount);
