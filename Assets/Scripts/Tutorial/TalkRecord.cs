using Engine;
using Tarnwick.Objectives;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Tutorial;

/// <summary>The short way to write the usual step: somebody says a line over the dimmed game, and a tap goes on.</summary>
public sealed class TalkRecord : TutorialStepRecord
{
    [Authored(Required = true)] private SpeakerRecord speaker = null!;
    [Authored(Required = true)] private string text = "";

    /// <summary>Without one, the speaker's usual expression plays.</summary>
    [Authored] private PawnExpressionClip? expression;

    /// <summary>What the line asks for. It isn't said to a player who has done that already.</summary>
    [Authored] public ObjectiveRecord? Task { get; private set; }

    protected override void Built()
    {
        if (speaker is null) return;
        (EnableOverlay, ShowSkipButton) = (true, true);
        TutorialCharacterConfig = new TutorialCharacterConfig
        {
            AssetReference = speaker.Skin,
            Title = speaker.Title,
            Text = text,
            PawnExpressionClip = expression ?? speaker.Expression,
            CanCompleteStepOnClick = true,
            PositionOnScreen = speaker.PositionOnScreen,
        };
    }
}

/// <summary>A character of the story, as the dialogue shows them.</summary>
public sealed class SpeakerRecord : Asset
{
    [Authored(Required = true)] public string Title { get; private set; } = "";
    [Authored(Required = true)] public AssetReference Skin { get; private set; }
    [Authored] public PawnExpressionClip? Expression { get; private set; }
    [Authored] public PositionOnScreen PositionOnScreen { get; private set; }
}
