namespace MorvaneWorld.Enviro;

/// <summary>
/// An arrow at the edge of the screen that points to a target out of view. Must be centred in a parent that fills the screen.
/// </summary>
public class TargetIndicator : Component
{
    public required CanvasGroup Group { get; init; }

    /// <summary>Rotated towards the target. Without rotation and <see cref="AngleOffset"/> it points left.</summary>
    public required RectTransform Arrow { get; init; }

    public float AngleOffset { get; init; }

    /// <summary>The camera whose view is checked. Without one the arrow is hidden.</summary>
    public Camera? Camera { get; set; }

    public Transform? Target { get; private set; }

    public bool IsVisible { get; private set; }

    public void SetTarget(Transform target)
    {
        Target = target;
        Refresh();
    }

    /// <summary>Has no effect unless <paramref name="target"/> is the current target.</summary>
    public void ClearTarget(Transform target)
    {
        if (target == Target)
            ForceClearTarget();
    }

    public void ForceClearTarget()
    {
        Target = null;
        ToggleVisibility(false);
    }

    protected virtual void ToggleVisibility(bool isVisible)
    {
        IsVisible = isVisible;
        Group.Alpha = isVisible ? 1 : 0;
    }

    protected virtual bool IsOnScreen(Transform target) =>
        Camera!.IsInPicture(target.Position);

    /// <summary>Called each time the arrow's direction was updated.</summary>
    protected virtual void OnSetToTarget()
    {
    }

    protected override void OnStarted() => ToggleVisibility(IsVisible);

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        if (Target is { Object.IsDestroyed: true })
            ForceClearTarget();
        if (Target is null || Camera is null)
            return;
        var isNeeded = !IsOnScreen(Target);
        if (isNeeded != IsVisible)
            ToggleVisibility(isNeeded);
        if (isNeeded)
            SetArrowToTarget(Camera.WorldToViewport(Target.Position));
    }

    /// <summary>The width of the canvas relative to the screen, which is more than 1 in a wide window.</summary>
    private static float WidthOfArea(RectTransform rect) =>
        rect.Object.GetComponentInParents<UiCanvas>() is { } canvas ? canvas.Rect.Width / Screen.DefaultWidth : 1;

    private void SetArrowToTarget(Vector3 viewport)
    {
        var rect = (RectTransform)Transform;
        var fromCenter = new Vector2((viewport.X - 0.5f) / WidthOfArea(rect), viewport.Y - 0.5f) * (viewport.Z < 0 ? -1 : 1);
        var longer = MathF.Max(MathF.Abs(fromCenter.X), MathF.Abs(fromCenter.Y));

        // A target exactly behind the camera has no direction on the screen, so the arrow points down.
        var onEdge = longer < 1e-4f ? new(0, -0.5f) : fromCenter / (2 * longer);
        var angle = MathF.Atan2(onEdge.Y, onEdge.X);
        Arrow.LocalEulerAngles = new(0, 0, angle / Rotation.Radians - 180 + AngleOffset);

        var canvas = rect.ParentRect!.Size;
        var position = canvas * onEdge - Vector2.Normalize(onEdge) * rect.Size / 2;
        var screen = Host.Current.Screen;
        if (screen.Notch > 0)
            position.Y = MathF.Min(position.Y, canvas.Y * (0.5f - (float)screen.Notch / screen.Height) - rect.Height / 2);
        rect.AnchoredPosition = position;
        OnSetToTarget();
    }
}
