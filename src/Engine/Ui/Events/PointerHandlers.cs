namespace MorvaneWorld.Engine.Ui;

// What components of an interface element implement to hear of the pointer. The element under it comes first; if none of its
// components listens, the next one above that does. All listening components of that element are called, in their order.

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

/// <summary>Pressed and released on the same element, without a drag between.</summary>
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

/// <summary>Something was dragged here and let go.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IWheel
{
    void OnWheel(PointerEvent pointer);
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
