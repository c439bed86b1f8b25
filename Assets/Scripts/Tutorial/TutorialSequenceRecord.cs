using System.Collections.Generic;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Tutorial;

/// <summary>A lesson or a conversation. The server knows it by the asset's name, and must list the same number of steps.</summary>
public sealed class TutorialSequenceRecord : Asset, IIdentifiable
{
    /// <summary>If true, the camera looks at the scene's <see cref="TutorialSequence"/> while it plays.</summary>
    [Authored] public bool EnableShowcase { get; private set; }

    [Authored] public bool Repeatable { get; private set; }
    [Authored(Required = true)] public IReadOnlyList<TutorialStepRecord> TutorialStepRecords { get; private set; } = [];

    public string Id => Name;
}
