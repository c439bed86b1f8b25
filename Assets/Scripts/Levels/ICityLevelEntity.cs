namespace Tarnwick.Levels;

/// <summary>A level that is played as a run: a heist, a riot, a raid. Who dies there doesn't come back.</summary>
public interface ICityLevelEntity : ILevelEntity;
