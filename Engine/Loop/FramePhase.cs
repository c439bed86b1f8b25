namespace Engine;

/// <summary>
/// Where a facility of the engine takes part in a frame, in this order. Between them the loop calls the hooks
/// of components; see <see cref="FrameLoop"/>.
/// </summary>
public enum FramePhase
{
    /// <summary>Focus, pause, resize, quit.</summary>
    Window,

    /// <summary>The any-button notification, then actions, then pointer events of the interface.</summary>
    Input,

    /// <summary>Navigation agents move.</summary>
    Agents,

    /// <summary>Once for each physics step, before the step hooks: objects stand where their bodies are.</summary>
    BeforeStep,

    /// <summary>Once for each physics step, after the step hooks: simulation, then contacts and triggers.</summary>
    PhysicsStep,

    /// <summary>Once a frame, whether there was a step or not: bodies are shown between their last two steps.</summary>
    AfterSteps,

    /// <summary>After the update hooks.</summary>
    Ticks,

    Tweens,

    /// <summary>Timelines, animators and clip players, with their events.</summary>
    Animation,

    Particles,

    /// <summary>After the late update hooks: look-at constraints and whatever follows final poses.</summary>
    Constraints,

    /// <summary>Sizes and places of the interface, then its meshes.</summary>
    Layout,

    /// <summary>Cameras that draw into pictures, before anything reaches the window.</summary>
    RenderTargets,

    RenderWorld,

    /// <summary>Interface panels that stand in the world, over a cleared depth.</summary>
    RenderPanels,

    RenderCanvas,

    /// <summary>Immediate text over everything.</summary>
    RenderOverlay,
}
