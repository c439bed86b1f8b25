namespace PlexoraSpace;

/// <summary>Marks the game's own section of the remote configuration. Its public fields are the keys.</summary>
public interface IRemoteGameConfig;
