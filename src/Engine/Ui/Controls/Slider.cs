namespace MorvaneWorld.Engine.Ui;

/// <summary>A slider: sets a number between two limits by dragging or clicking, or with the arrow keys after Tab has reached it.</summary>
public class Slider : Control, IBeginDrag, IDrag
{
    /// <summary>Number of arrow keys from one end to the other, unless the numbers are whole.</summary>
    private const int KeySteps = 20;

    private float value;

    public float Min { get; set; }

    public float Max { get; set; } = 1f;

    public bool WholeNumbers { get; set; }

    /// <summary>Distance between the ends of the slider and the extreme positions of the handle's centre.</summary>
    public float EndRoom { get; set; }

    /// <summary>Setting a new value raises the change event.</summary>
    public float Value
    {
        get => value;
        set => Set(value, tell: true);
    }

    /// <summary>The value relative to its limits, from 0 to 1.</summary>
    public float Part
    {
        get => Max > Min ? (value - Min) / (Max - Min) : 0f;
        set => Value = Min + (Max - Min) * Math.Clamp(value, 0f, 1f);
    }

    public Listeners<float> Changed { get; set; } = new();

    /// <summary>Updates the display to a relative value.</summary>
    public Action<float>? ShowPart
    {
        get;
        set
        {
            field = value;
            value?.Invoke(Part);
        }
    }

    public void SetQuietly(float newValue) => Set(newValue, tell: false);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer.Position);
    }

    public virtual void OnBeginDrag(PointerEvent pointer) => Follow(pointer.Position);

    public virtual void OnDrag(PointerEvent pointer) => Follow(pointer.Position);

    protected internal override void OnUpdate()
    {
        var keys = Host.Current.Input.TypedKeys;
        var ui = Host.Current.Ui;
        if (keys.Count == 0 || !ui.Focus.IsKeyboardFocus || ui.Focus.Selected != Object || ui.IsCovered(Rect))
            return;
        var step = WholeNumbers ? 1 : (Max - Min) / KeySteps;
        foreach (var press in keys)
        {
            if (IsInteractable && press.Key is Key.Left or Key.Right)
                Value += press.Key == Key.Left ? -step : step;
        }
    }

    private void Follow(Vector2 point)
    {
        if (!IsInteractable || Rect.FromScreen(point) is not { } local)
            return;
        var way = Rect.Rect.Width - 2 * EndRoom;
        if (way > 0f)
            Part = (local.X - Rect.Rect.X - EndRoom) / way;
    }

    private void Set(float newValue, bool tell)
    {
        newValue = Math.Clamp(newValue, Min, Math.Max(Min, Max));
        if (WholeNumbers)
            newValue = MathF.Round(newValue);
        if (newValue == value)
            return;
        value = newValue;
        ShowPart?.Invoke(Part);
        if (tell)
            Changed.Invoke(value);
    }
}
