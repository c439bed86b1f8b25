using System.Collections;

namespace Corvane.Tickwell;

/// <summary>Runs routines under names. A name stays taken until it is killed.</summary>
public interface IRoutineManager
{
    /// <summary>Fails when the id is taken.</summary>
    void Run(string id, IEnumerator routine);

    bool Exists(string id);

    bool Running(string id);

    /// <summary>Stops the routine and frees the id.</summary>
    void Kill(string id);
}
