namespace Engine;

// What a component of the interface can take part in. An event goes to the nearest object upwards from what was hit
// that has a component for it, and there to all such components.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>For the object that took the press, wherever the pointer is by then; also when the press became a drag of another object.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Down and up on the same object, with no drag between.</summary>
public interface IPointerClick
{
    /// <summary>Whether a click would do something now. Keys press only what does, and only that lights up under the mouse.</summary>
    bool TakesInput => true;

    void OnPointerClick(PointerEvent pointer);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>The pointer went down where a drag may follow.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Each move of a drag. Only who takes this can be dragged at all.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

public interface IWheel
{
    void OnWheel(PointerEvent pointer);
}
