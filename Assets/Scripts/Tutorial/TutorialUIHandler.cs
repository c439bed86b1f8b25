using System;
using Engine;

namespace Tarnwick.Tutorial;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The tutorial has no overlay, and its character preview is never loaded.
public sealed class TutorialUIHandler
{
    public event Action<TutorialCharacterPreview>? OnCharacterPreviewLoaded;
}

// TODO: The character and its dialogue box are missing.
public sealed class TutorialCharacterPreview : Component
{
    public event Action? OnCharacterDialogueStart;
    public event Action? OnCharacterDialogueNext;
    public event Action? OnCharacterDialogueSkip;
    public event Action? OnCharacterDialogueEnd;
}
