namespace Tarnwick.Core.Login;

public enum LoginState
{
    /// <summary>Nobody can sign in yet, or with this version.</summary>
    None = 0,

    /// <summary>The player may sign in.</summary>
    Ready = 1,

    InProgress = 2,

    /// <summary>Signed in; the session is loading or loaded.</summary>
    Successful = 3,

    Terminating = 4,

    /// <summary>The session is over and on its way out.</summary>
    Terminated = 5,
}
