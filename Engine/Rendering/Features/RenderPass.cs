namespace Engine;

public enum RenderStage
{
    /// <summary>Before the picture is cleared: the moment to change how.</summary>
    BeforeRendering,

    /// <summary>After opaque objects and the sky.</summary>
    AfterSkybox,

    AfterTransparents,
}

/// <summary>One step of a <see cref="RenderFeature"/>. Those of a stage run in the order in which they were added.</summary>
public abstract class RenderPass(RenderStage stage)
{
    public RenderStage Stage => stage;

    public abstract void Execute(RenderCommands commands);
}
