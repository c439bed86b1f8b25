/*
 * Keeps two separate lists of camera wishes, one for following the player and one for showcases,
 * each sorted from highest to lowest priority. Adding or removing a wish makes the first record of
 * its list active, or the default when the list is empty. CameraManager reads the free look record
 * as it eases the camera, while a new showcase record is announced through OnShowcaseChanged.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.CameraService;

/// <summary>Who wants the camera how. The highest priority counts, and of equals the one that came last.</summary>
public sealed class CameraProfileManager
{
    private readonly List<CameraFreeLookProfile> _freeLookValues = [];
    private readonly List<CameraShowcaseProfile> _showcaseValues = [];
    private CameraFreeLookProfileRecord? _activeFreeLook;
    private CameraShowcaseProfileRecord? _activeShowcase;

    [Authored(Required = true)] private CameraFreeLookProfileRecord freeLookDefaultRecord = null!;
    [Authored(Required = true)] private CameraShowcaseProfileRecord showcaseDefaultRecord = null!;

    public event Action? OnShowcaseChanged;

    public CameraFreeLookProfileRecord ActiveFreeLook
    {
        get => _activeFreeLook ?? freeLookDefaultRecord;
        set => _activeFreeLook = value;
    }

    public CameraShowcaseProfileRecord ActiveShowcase
    {
        get => _activeShowcase ?? showcaseDefaultRecord;
        set
        {
            // Adding a profile that ranks below the active one sets the same record again, and
            // that must not raise the event.
            if (value == _activeShowcase) return;
            _activeShowcase = value;
            OnShowcaseChanged.TryInvoke();
        }
    }

    public void AddFreeLook(CameraFreeLookProfile profile)
    {
        Insert(_freeLookValues, profile, other => other.Priority <= profile.Priority);
        ActiveFreeLook = _freeLookValues[0].Record;
    }

    public void RemoveFreeLook(CameraFreeLookProfile profile)
    {
        _freeLookValues.Remove(profile);
        // Worked out anew even if the profile was not listed, in which case Remove changes
        // nothing.
        ActiveFreeLook = _freeLookValues.Count > 0 ? _freeLookValues[0].Record : freeLookDefaultRecord;
    }

    public void AddShowcase(CameraShowcaseProfile profile)
    {
        Insert(_showcaseValues, profile, other => other.Priority <= profile.Priority);
        ActiveShowcase = _showcaseValues[0].Record;
    }

    public void RemoveShowcase(CameraShowcaseProfile profile)
    {
        _showcaseValues.Remove(profile);
        ActiveShowcase = _showcaseValues.Count > 0 ? _showcaseValues[0].Record : showcaseDefaultRecord;
    }

    /// <summary>Showcase profiles stay listed, but the default counts until their list changes again.</summary>
    public void RemoveAllFreeLooks()
    {
        _freeLookValues.Clear();
        SetDefault();
    }

    public void Clear()
    {
        // The showcase list is emptied here; the call below empties the other and sets both
        // defaults.
        _showcaseValues.Clear();
        RemoveAllFreeLooks();
    }

    public void SetDefault()
    {
        ActiveFreeLook = freeLookDefaultRecord;
        ActiveShowcase = showcaseDefaultRecord;
    }

    private static void Insert<T>(List<T> profiles, T profile, Predicate<T> comesAfter)
    {
        // Inserting before the first profile of equal or lower priority lets the newest of equals
        // win. Into 5, 3, 1 a new 3 goes to index 1, ahead of the old 3; a 0 finds no place and
        // goes to the end.
        var place = profiles.FindIndex(comesAfter);
        profiles.Insert(place < 0 ? profiles.Count : place, profile);
    }
}
