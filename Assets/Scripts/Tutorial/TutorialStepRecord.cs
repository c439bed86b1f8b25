using Engine;
using Tarnwick.Core;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Tutorial;

public enum PositionOnScreen
{
    LeftBottom = 0,
    RightBottom = 1,
}

/// <summary>One step of a tutorial, and what the overlay shows for it. Several sequences may share a step.</summary>
public class TutorialStepRecord : Asset, IIdentifiable
{
    /// <summary>If true, the step shows no overlay, skip button or character.</summary>
    [Authored] public bool Hint { get; private set; }

    /// <summary>If true, the game is dimmed and takes no input.</summary>
    [Authored] public bool EnableOverlay { get; protected set; }

    [Authored] public bool ShowSkipButton { get; protected set; }
    [Authored] public TutorialCharacterConfig TutorialCharacterConfig { get; protected set; } = new();

    public string Id => Name;
}

/// <summary>Who speaks during a step, and what they say.</summary>
[Authored]
public sealed class TutorialCharacterConfig
{
    /// <summary>The template of the speaker's skin. Without one, nobody speaks.</summary>
    public AssetReference AssetReference { get; set; }

    /// <summary>The name on the dialogue box.</summary>
    public string Title { get; set; } = "";

    public string Text { get; set; } = "";
    public PawnExpressionClip? PawnExpressionClip { get; set; }
    public bool CanCompleteStepOnClick { get; set; }
    public PositionOnScreen PositionOnScreen { get; set; }

    public bool Enabled => AssetReference.IsSet;
}
