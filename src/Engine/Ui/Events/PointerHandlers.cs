namespace MorvaneWorld.Engine.Ui;

// Interfaces for components of interface elements that handle pointer events. An event goes to the nearest element, from the one under the
// pointer upwards, that has a component with a handler. All handlers of that element are called in order.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Pressed and released on the same element, without dragging.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>A dragged element was released over this one.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IWheel
{
    void OnWheel(PointerEvent pointer);
}

/// <summary>Return or Space was pressed while the element had the keyboard focus.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>The element received the keyboard focus.</summary>
public interface ISelect
{
    void OnSelect();
}

public interface IDeselect
{
    void OnDeselect();
}
