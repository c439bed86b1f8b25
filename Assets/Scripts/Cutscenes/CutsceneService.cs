namespace Tarnwick.Cutscenes;

// TODO: The server's cutscene states aren't read, so no cutscene is known.
public sealed class CutsceneService
{
    public CutsceneEntity? GetCutscene(string id) => null;
}

// TODO: Stages and the link to the server are missing.
public sealed class CutsceneEntity
{
    public bool Completed { get; set; }
}
