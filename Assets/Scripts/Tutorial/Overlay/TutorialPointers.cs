using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Players;

namespace Tarnwick.Tutorial;

/// <summary>
/// Knows whether a lesson's pointer came up only just now. The line of a newer lesson would take it away before the player can follow it.
/// </summary>
public sealed class TutorialPointers(PlayerPlaceService place)
{
    private const float SecondsToAppear = 1;
    private const float SecondsToSee = 6;

    private readonly HashSet<TutorialGuide> _guides = [];
    private TutorialSequenceEntity? _ending;
    private double _stepStart;

    /// <summary>
    /// When the last line's first pointer came up, or infinity once the player follows it. Null as long as none has, and 0 if he doesn't need them.
    /// </summary>
    private double? _start;

    /// <summary>Whether a pointer came up only just now, and its line was heard after that moment or the player is following the pointers.</summary>
    public bool NewSince(double moment)
    {
        var elapsed = Time.RealNow - _stepStart;
        // Another lesson may follow when the server has confirmed the end of this one.
        if (_ending is not null) return elapsed < SecondsToSee;
        if (_start is null || _start < moment) return false;
        // On the way, the next pointer shows only when the player arrives. Elsewhere, one that is out of sight, such as at a far station, gets
        // no more time than a popup takes to open.
        var inReach = place.OnTheWay || _guides.Any(guide => guide.Live);
        return elapsed < (inReach ? SecondsToSee : SecondsToAppear);
    }

    /// <summary>The player doesn't need the pointers of this line.</summary>
    public void Skip() => (_ending, _start) = (null, 0);

    /// <summary>The guide can show from now on, because its button does.</summary>
    public void Add(TutorialGuide guide)
    {
        _guides.Add(guide);
        if (guide.Live) _stepStart = Time.RealNow;
    }

    public void Remove(TutorialGuide guide) => _guides.Remove(guide);

    /// <summary>The pointers that follow a line belong to it, so those of an outdated line don't count.</summary>
    public void BeginStep(TutorialStepRecord step, bool outdated)
    {
        _stepStart = Time.RealNow;
        if (step is TalkRecord) _start = outdated ? 0 : null;
        else if (_start is null) _start = _stepStart;
        else if (_start > 0) _start = double.PositiveInfinity;
    }

    /// <summary>The sequence's last step is done, and the server will confirm it.</summary>
    public void End(TutorialSequenceEntity sequence) => (_ending, _stepStart) = (sequence, Time.RealNow);

    public void ConfirmEnd(TutorialSequenceEntity sequence)
    {
        if (_ending == sequence) Skip();
    }
}
