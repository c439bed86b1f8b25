using System;
using System.Numerics;
using Corvane.Tickwell.Timers;

namespace Workbench;

/// <summary>Something that the player sets out to do. It holds no state, so it can be thought up anew before each move.</summary>
internal abstract class Errand
{
    /// <summary>What has to be done before, such as gathering what it costs.</summary>
    public virtual Errand? First => null;

    /// <summary>A job that runs already, and that the player has to wait for.</summary>
    public virtual Timer? Job => null;

    /// <summary>Presses the next button that this takes, and returns false if none shows.</summary>
    public virtual bool Press() => false;

    /// <summary>Starts on the street, where no popup is open.</summary>
    public abstract void Go(Walker walker);
}

/// <summary>An errand to a place where buttons show as soon as the player stands there.</summary>
internal abstract class ErrandAt(Func<Vector3> place) : Errand
{
    public override void Go(Walker walker) => walker.Approach(place());
}

/// <summary>The nearest arrow leads to the next coin, crate, chest or enemy. The hammer does the rest.</summary>
internal sealed class FollowArrow : Errand
{
    public override void Go(Walker walker) => walker.FollowArrow();
}
