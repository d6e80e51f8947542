namespace MorvaneWorld.Engine.Ui;

/// <summary>Fluent modifiers for elements. Each returns the element.</summary>
public static class ElementExtensions
{
    extension(Component component)
    {
        /// <summary>The rectangle of the element that it belongs to.</summary>
        public RectTransform Rect => (RectTransform)component.Transform;
    }

    /// <summary>Assigns the element to a variable within a fluent expression.</summary>
    public static T Out<T>(this T element, out T variable)
        where T : Component => variable = element;

    public static T Named<T>(this T element, string name)
        where T : Component
    {
        element.Object.Name = name;
        return element;
    }

    /// <summary>Appends child elements.</summary>
    public static T Holds<T>(this T element, params ReadOnlySpan<Part> children)
        where T : Component
    {
        foreach (var child in children)
            child.Object?.Transform.SetParent(element.Transform, keepWorldPose: false);
        return element;
    }

    public static T Holds<T>(this T element, IEnumerable<Component> children)
        where T : Component
    {
        foreach (var child in children)
            child.Transform.SetParent(element.Transform, keepWorldPose: false);
        return element;
    }

    /// <summary>Adds a component to the same object.</summary>
    public static T With<T, TOther>(this T element, TOther other)
        where T : Component
        where TOther : Component
    {
        element.Object.Add(other);
        return element;
    }

    public static T Size<T>(this T element, float width, float height)
        where T : Component
    {
        element.Rect.Size = new Vector2(width, height);
        return element;
    }

    public static T Width<T>(this T element, float width)
        where T : Component
    {
        element.Rect.Width = width;
        return element;
    }

    public static T Height<T>(this T element, float height)
        where T : Component
    {
        element.Rect.Height = height;
        return element;
    }

    public static T AtLeast<T>(this T element, float width, float height)
        where T : Component
    {
        element.Rect.MinSize = new Vector2(width, height);
        return element;
    }

    /// <summary>Takes a share of the remaining space in its row or column.</summary>
    public static T Grow<T>(this T element, float share = 1f)
        where T : Component
    {
        element.Rect.Grow = share;
        return element;
    }

    /// <summary>Overrides the group's alignment across the row or column.</summary>
    public static T Across<T>(this T element, Align align)
        where T : Component
    {
        element.Rect.Align = align;
        return element;
    }

    /// <summary>Excludes the element from its group's layout. Position it with Pin or Stretch.</summary>
    public static T Free<T>(this T element)
        where T : Component
    {
        element.Rect.IgnoresLayout = true;
        return element;
    }

    /// <summary>Anchors the element to a point of its parent, with an offset.</summary>
    public static T Pin<T>(this T element, Vector2 anchor, float x = 0f, float y = 0f)
        where T : Component
    {
        element.Rect.Pin(anchor, new Vector2(x, y));
        return element;
    }

    /// <summary>Stretches the element over its parent, with margins.</summary>
    public static T Stretch<T>(this T element, Edges margins = default)
        where T : Component
    {
        element.Rect.Stretch(margins);
        return element;
    }

    /// <summary>Stretches the element along an edge of its parent.</summary>
    public static T Dock<T>(this T element, Vector2 edge, float thickness, float offset = 0f)
        where T : Component
    {
        element.Rect.Dock(edge, thickness, offset);
        return element;
    }

    /// <summary>Resizes the element to its content.</summary>
    public static T Fit<T>(this T element, bool width = true, bool height = true)
        where T : Component => element.With(new SizeFitter { FitsWidth = width, FitsHeight = height });

    /// <summary>Starts inactive.</summary>
    public static T Off<T>(this T element)
        where T : Component
    {
        element.Object.ActiveSelf = false;
        return element;
    }

    public static T Fade<T>(this T element, float alpha)
        where T : Component
    {
        (element.GetComponent<CanvasGroup>() ?? element.Object.Add<CanvasGroup>()).Alpha = alpha;
        return element;
    }

    /// <summary>Clips its children to its rectangle.</summary>
    public static T Cut<T>(this T element, float corner = 0f)
        where T : Component => element.With(new Mask { CornerRadius = corner });

    public static T Pad<T>(this T group, Edges padding)
        where T : LayoutGroup
    {
        group.Padding = padding;
        return group;
    }

    /// <summary>Aligns the children of a row or column, along it and across.</summary>
    public static T Place<T>(this T group, Align along, Align? across = null)
        where T : LinearGroup
    {
        group.Along = along;
        group.Across = across ?? group.Across;
        return group;
    }

    public static T OnClick<T>(this T button, Action action)
        where T : Button
    {
        button.Clicked.Add(action);
        return button;
    }

    public static T OnChange<T>(this T toggle, Action<bool> action)
        where T : Toggle
    {
        toggle.Changed.Add(action);
        return toggle;
    }

    public static T OnChange<T>(this T slider, Action<float> action)
        where T : Slider
    {
        slider.Changed.Add(action);
        return slider;
    }

    public static TextField OnChange(this TextField field, Action<string> action)
    {
        field.Changed.Add(action);
        return field;
    }

    public static Label Centered(this Label label)
    {
        label.Align = TextAlign.Center;
        return label;
    }

    public static Label RightAligned(this Label label)
    {
        label.Align = TextAlign.Right;
        return label;
    }

    /// <summary>Limits the label to one line, truncated with "…".</summary>
    public static Label OneLine(this Label label)
    {
        label.Wraps = false;
        return label;
    }

    /// <summary>Shrinks the text to this size before it is truncated.</summary>
    public static Label ShrinkTo(this Label label, float size)
    {
        label.ShrinksTo = size;
        return label;
    }
}
