/*
 * Keeps one pooled dot for each page and lights the dot of the current page. Setup builds the row
 * with every dot dimmed, so SetPage must follow to light one. NextPage and PreviousPage wrap
 * around at the ends and go through SetPage.
 */
using System;
using System.Collections.Generic;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.PageCounter;

/// <summary>A row of dots, one for each page, with the current one lit.</summary>
public sealed class PageCounter : CanvasComponent
{
    private readonly List<PagePointer> _pointers = [];
    private PoolManager _poolManager = null!;
    private int _index;

    [Authored(Required = true)] private PagePointer pointerTemplate = null!;

    public void Construct(PoolManager poolManager) => _poolManager = poolManager;

    public void Setup(int pageCount)
    {
        Reset();
        for (var i = 0; i < pageCount; i++)
        {
            var pointer = _poolManager.Spawn(pointerTemplate);
            pointer.Transform.AttachTo(Transform);
            // A dot from the pool may still be lit from its last use.
            pointer.Deselect();
            _pointers.Add(pointer);
        }
    }

    public void Reset()
    {
        foreach (var pointer in _pointers) _poolManager.Return(pointerTemplate, pointer);
        _pointers.Clear();
    }

    /// <summary>Returns the index after clamping it to the pages.</summary>
    public int SetPage(int index)
    {
        // The index outlives Reset, so after a Setup with fewer pages it may point past the end.
        if (_index < _pointers.Count) _pointers[_index].Deselect();
        // With 3 pages, 7 becomes 2. The inner Max keeps the upper bound at 0 for an empty row,
        // because Clamp throws when the maximum is below the minimum.
        _index = Math.Clamp(index, 0, Math.Max(0, _pointers.Count - 1));
        if (_index < _pointers.Count) _pointers[_index].Select();
        return _index;
    }

    public int NextPage() => SetPage(_index + 1 < _pointers.Count ? _index + 1 : 0);

    /// <summary>
    /// From page 0 of 3 this goes to 2. An empty row passes -1, which SetPage turns into 0.
    /// </summary>
    public int PreviousPage() => SetPage(_index > 0 ? _index - 1 : _pointers.Count - 1);
}

/// <summary>One dot of a <see cref="PageCounter"/>.</summary>
public sealed class PagePointer : CanvasComponent
{
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    public void Select() => canvasGroup.Alpha = 1;

    public void Deselect() => canvasGroup.Alpha = 0.3f;
}
