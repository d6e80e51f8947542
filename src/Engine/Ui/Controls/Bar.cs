namespace MorvaneWorld.Engine.Ui;

/// <summary>A progress bar: shows a value from 0 to 1 by the length of its filling.</summary>
public sealed class Bar : Component
{
    private Tween? moving;

    /// <summary>A child whose width shows the value. It never gets narrower than its height, so that it keeps its round ends.</summary>
    public RectTransform? Filling { get; set; }

    /// <summary>Distance between the border of the bar and the filling.</summary>
    public float Inset { get; set; } = 4f;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, 1f);
            Show();
        }
    }

    /// <summary>Animates the value.</summary>
    public Tween MoveTo(float value, float seconds = 0.4f)
    {
        moving?.Kill();
        return moving = Tween.To(() => Value, part => Value = part, value, seconds).Ease(Ease.OutCubic).Unscaled().Of(this);
    }

    protected internal override void OnEnabled() => Show();

    protected internal override void OnRectChanged() => Show();

    private void Show()
    {
        if (Filling is null)
            return;
        Filling.Object.ActiveSelf = Value > 0f;
        var room = this.Rect.Size - new Vector2(2 * Inset);
        Filling.AnchorMin = Vector2.Zero;
        Filling.AnchorMax = new Vector2(0, 1);
        Filling.Pivot = Anchor.Left;
        Filling.SizeDelta = new Vector2(Math.Max(Math.Min(room.X, room.Y), room.X * Value), -2 * Inset);
        Filling.AnchoredPosition = new Vector2(Inset, 0);
    }
}
