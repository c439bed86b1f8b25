namespace Engine;

// What a component of the interface can take part in. An event goes to the nearest object upwards from what was hit
// that has a component for it, and there to all such components.

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>
/// Called on the object that received the press, wherever the pointer is when it is released, and even if the press has
/// become a drag of another object.
/// </summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Called when a press is released on the same object without having become a drag.</summary>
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

/// <summary>Called when the pointer goes down on something that can be dragged.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Called for each movement of a drag. An object without this interface can't be dragged.</summary>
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
