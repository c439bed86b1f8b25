using System.Collections;
using Corvane.Utility;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Reveals the text of a label one character at a time.</summary>
public sealed class Typewriter : CanvasComponent
{
    private Routine? _typing;

    /// <summary>Without one, the label on the same object is used.</summary>
    [Authored] private Label? text;

    /// <summary>The delay is in seconds of game time.</summary>
    [Authored] private float delayBetweenTypes = 0.03f;

    [Authored] private bool runOnStart;

    public bool Typing { get; private set; }

    private Label Label => text ??= Get<Label>()!;

    /// <summary>Sets the text and hides all of it.</summary>
    public void SetText(string newText)
    {
        Label.Text = newText;
        Label.MaxVisibleCharacters = 0;
    }

    public void ClearText() => Label.Text = "";

    /// <summary>Types on from the characters that are already visible.</summary>
    [Callable]
    public void Typewrite()
    {
        Stop();
        if (Label.Text.Length > 0 && Object.ActiveInHierarchy) _typing = StartRoutine(Type());
    }

    [Callable]
    public void Skip()
    {
        if (!Typing) return;
        Stop();
        Label.MaxVisibleCharacters = Label.Text.Length;
    }

    protected override void Waking() => Label.MaxVisibleCharacters = 0;

    protected override void Enabling()
    {
        if (runOnStart) Typewrite();
    }

    protected override void Disabling()
    {
        Stop();
        Label.MaxVisibleCharacters = 0;
    }

    private void Stop()
    {
        this.StopRoutine(ref _typing);
        Typing = false;
    }

    private IEnumerator Type()
    {
        Typing = true;
        yield return new WaitSeconds(delayBetweenTypes);
        for (var step = 0; step <= Label.Text.Length; step++)
        {
            Label.MaxVisibleCharacters++;
            yield return new WaitSeconds(delayBetweenTypes);
        }
        Typing = false;
    }
}
