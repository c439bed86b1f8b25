/*
 * Turns the touches of a step into hook calls by comparing sorted lists of collider pairs with
 * those of the round before. Begin makes the current lists the previous ones, AddContact and
 * FindTriggers then fill the new ones, and Deliver groups and sorts them, notes the events and
 * calls the hooks. The calls must come in that order, once a round. A pair holds the collider with
 * the lower Created first, so the same two colliders give the same pair whichever of them reported
 * it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Keeps track of which colliders touch, and calls the hooks of their objects when that changes.</summary>
internal sealed class Touches
{
    /// <summary>
    /// Normal points towards Older; AddContact turns it round when the first collider is the
    /// younger.
    /// </summary>
    private readonly record struct Touch(Collider Older, Collider Younger, Vector3 Position, Vector3 Normal);

    /// <summary>Two colliders and their contact points, if they are solid.</summary>
    private readonly record struct Pair(Collider Older, Collider Younger, int First, int Count);

    /// <summary>
    /// Own is the side whose objects get the call. First and Count pick a stretch of _points, or of
    /// _flipped if Flipped is set.
    /// </summary>
    private readonly record struct Event(HookKinds Kind, Collider Own, Collider Other, int First, int Count, bool Flipped);

    private readonly List<Touch> _touches = [];
    private readonly List<Event> _events = [];
    private readonly List<Component> _receivers = [];
    private readonly List<Piece> _found = [];
    private List<Pair> _contacts = [];
    private List<Pair> _lastContacts = [];
    private List<Pair> _triggers = [];
    private List<Pair> _lastTriggers = [];
    private ContactPoint[] _points = new ContactPoint[64];
    /// <summary>
    /// Holds the points of _points at the same indices with normals reversed, so that a hook sees
    /// the normal point towards its own collider from either side.
    /// </summary>
    private ContactPoint[] _flipped = new ContactPoint[64];

    public void Begin()
    {
        _touches.Clear();
        (_contacts, _lastContacts) = (_lastContacts, _contacts);
        (_triggers, _lastTriggers) = (_lastTriggers, _triggers);
        _contacts.Clear();
        _triggers.Clear();
    }

    /// <param name="normal">Towards the first collider.</param>
    public void AddContact(Collider own, Collider other, Vector3 position, Vector3 normal) =>
        _touches.Add(own.Created < other.Created ? new Touch(own, other, position, normal) : new Touch(other, own, position, -normal));

    /// <summary>Tests everything that belongs to a body against the triggers, and its own triggers against all.</summary>
    public void FindTriggers(ColliderSpace space)
    {
        foreach (var collider in space.Colliders)
        {
            // A trigger without a body is still found, from the side of the collider that has one.
            if (collider.Body is null) continue;
            foreach (var piece in collider.Pieces)
            {
                _found.Clear();
                space.TriggerVolumes.Find(piece.Bounds, _found);
                // Adds to the triggers just found. Two triggers with bodies find each other twice,
                // and colliders of several pieces may meet more than once; Sort drops the repeats.
                if (collider.IsTrigger) space.Solids.Find(piece.Bounds, _found);
                foreach (var other in _found)
                    if (other.Owner != collider && collider.Meets(other.Owner!) && piece.Overlaps(other)) AddTrigger(collider, other.Owner!);
            }
        }
    }

    public void Deliver()
    {
        GroupContacts();
        Sort(_triggers);
        _events.Clear();
        Compare(_lastContacts, _contacts, HookKinds.ContactBeginning, HookKinds.ContactStaying, HookKinds.ContactEnding);
        Compare(_lastTriggers, _triggers, HookKinds.TriggerEntering, HookKinds.TriggerStaying, HookKinds.TriggerLeaving);
        // All events are noted before the first hook runs, so nothing a hook does can alter the
        // comparison.
        foreach (var told in _events) Tell(told);
    }

    private void AddTrigger(Collider own, Collider other) =>
        _triggers.Add(own.Created < other.Created ? new Pair(own, other, 0, 0) : new Pair(other, own, 0, 0));

    private void GroupContacts()
    {
        // Grouping looks only at the last pair, so touches of one pair must lie together. Touches
        // of ages (1,2), (1,3), (1,2) become (1,2) with First 0 and Count 2, and (1,3) with First
        // 2 and Count 1.
        _touches.Sort(static (a, b) => Compare(a.Older, a.Younger, b.Older, b.Younger));
        if (_points.Length < _touches.Count) (_points, _flipped) = (new ContactPoint[_touches.Count * 2], new ContactPoint[_touches.Count * 2]);
        for (var i = 0; i < _touches.Count; i++)
        {
            var touch = _touches[i];
            _points[i] = new ContactPoint(touch.Position, touch.Normal);
            _flipped[i] = new ContactPoint(touch.Position, -touch.Normal);
            if (_contacts.Count > 0 && _contacts[^1].Older == touch.Older && _contacts[^1].Younger == touch.Younger)
                _contacts[^1] = _contacts[^1] with { Count = _contacts[^1].Count + 1 };
            else
                _contacts.Add(new Pair(touch.Older, touch.Younger, i, 1));
        }
    }

    /// <summary>Pairs in order of age, each once.</summary>
    private static void Sort(List<Pair> pairs)
    {
        pairs.Sort(static (a, b) => Compare(a.Older, a.Younger, b.Older, b.Younger));
        // Pairs to keep move to the front, each compared with the last one kept: (1,2), (1,2),
        // (1,3) leaves kept at 2 and one place to cut off.
        var kept = 0;
        for (var i = 0; i < pairs.Count; i++)
            if (i == 0 || Compare(pairs[i].Older, pairs[i].Younger, pairs[kept - 1].Older, pairs[kept - 1].Younger) != 0) pairs[kept++] = pairs[i];
        pairs.RemoveRange(kept, pairs.Count - kept);
    }

    private static int Compare(Collider older, Collider younger, Collider older2, Collider younger2)
    {
        var order = older.Created.CompareTo(older2.Created);
        return order != 0 ? order : younger.Created.CompareTo(younger2.Created);
    }

    /// <summary>Both lists are sorted: one walk finds what ended, one what began and what lasts.</summary>
    private void Compare(List<Pair> before, List<Pair> now, HookKinds begins, HookKinds stays, HookKinds ends)
    {
        var j = 0;
        foreach (var pair in before)
        {
            while (j < now.Count && Compare(now[j].Older, now[j].Younger, pair.Older, pair.Younger) < 0) j++;
            // The old First refers to points that GroupContacts has since overwritten, so an ended
            // pair is passed on without any.
            if (j == now.Count || Compare(now[j].Older, now[j].Younger, pair.Older, pair.Younger) != 0) Note(ends, pair with { Count = 0 });
        }
        // Two walks put the beginnings ahead of the first staying. With pairs A, C before and B, C
        // now, the events are A ends, B begins, C stays.
        foreach (var kind in (ReadOnlySpan<HookKinds>)[begins, stays])
        {
            j = 0;
            foreach (var pair in now)
            {
                while (j < before.Count && Compare(before[j].Older, before[j].Younger, pair.Older, pair.Younger) < 0) j++;
                var known = j < before.Count && Compare(before[j].Older, before[j].Younger, pair.Older, pair.Younger) == 0;
                if (known == (kind == stays)) Note(kind, pair);
            }
        }
    }

    private void Note(HookKinds kind, in Pair pair)
    {
        _events.Add(new Event(kind, pair.Older, pair.Younger, pair.First, pair.Count, false));
        _events.Add(new Event(kind, pair.Younger, pair.Older, pair.First, pair.Count, true));
    }

    /// <summary>Earlier receivers may have destroyed or switched off the later ones.</summary>
    private void Tell(in Event told)
    {
        if (told.Own.Gone || told.Other.Gone) return;
        _receivers.Clear();
        Collect(told.Own.Object, told.Kind);
        // When the body sits on the collider's own object it is skipped, or its components would
        // be called twice.
        if (told.Own.Body is { } body && body.Object != told.Own.Object) Collect(body.Object, told.Kind);
        foreach (var receiver in _receivers)
        {
            if (!receiver.Hooks.Running || told.Other.Gone) continue;
            try
            {
                Call(receiver, told);
            }
            catch (Exception failure)
            {
                // A hook that throws is logged, and the other receivers still get their call.
                Log.Exception(failure, receiver);
            }
        }
    }

    private void Collect(SceneObject item, HookKinds kind)
    {
        for (var i = 0; i < item.Components.Count; i++)
            if ((HookTable.Of(item.Components[i]).Kinds & kind) != 0) _receivers.Add(item.Components[i]);
    }

    private void Call(Component receiver, in Event told)
    {
        switch (told.Kind)
        {
            case HookKinds.TriggerEntering: receiver.TriggerEntering(told.Other); return;
            case HookKinds.TriggerStaying: receiver.TriggerStaying(told.Other); return;
            case HookKinds.TriggerLeaving: receiver.TriggerLeaving(told.Other); return;
        }
        // The trigger kinds have returned by now; an ended contact comes with a Count of 0.
        var contact = new Contact(told.Own, told.Other, told.Flipped ? _flipped : _points, told.First, told.Count);
        switch (told.Kind)
        {
            case HookKinds.ContactBeginning: receiver.ContactBeginning(contact); return;
            case HookKinds.ContactStaying: receiver.ContactStaying(contact); return;
            case HookKinds.ContactEnding: receiver.ContactEnding(contact); return;
        }
    }
}
