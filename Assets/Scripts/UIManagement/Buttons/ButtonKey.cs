namespace Tarnwick.UIManagement.Buttons;

/// <summary>Which keys press a button. See <see cref="ButtonKeys"/>.</summary>
public enum ButtonKey
{
    /// <summary>None, until the player selects it.</summary>
    None = 0,

    /// <summary>Space and Enter: the button that goes on, or takes what waits for the player.</summary>
    Continue = 1,

    /// <summary>
    /// None, until the player selects it with Tab or an arrow key, which find it first. It costs something, and it isn't all that its view is
    /// about.
    /// </summary>
    Choose = 2,

    /// <summary>Escape: it closes its view or leads back.</summary>
    Back = 3,

    /// <summary>Escape, while nothing can be closed: it pauses, or leads back from the map.</summary>
    Pause = 4,

    /// <summary>Space, Enter and Escape: it declines a loss.</summary>
    Decline = 5,

    /// <summary>Space and Enter, while there is nothing else to press: it shows where the story goes on.</summary>
    Guide = 6,

    /// <summary>
    /// Space and Enter, but not in a hurry: it takes money, fuel or material for the one thing that its window is about. In the street that
    /// is only what the story asks for.
    /// </summary>
    Spend = 7,

    /// <summary>Space and Enter in the street, after everything that goes on: it opens the place where the player stands, once for each visit.</summary>
    Visit = 8,

    /// <summary>None, and the arrow keys prefer any other: it only explains itself.</summary>
    Explain = 9,

    /// <summary>None, and it is never selected first: it leaves or deletes something.</summary>
    Lose = 10,
}
