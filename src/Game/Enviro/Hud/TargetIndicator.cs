namespace MorvaneWorld.Enviro;

/// <summary>
/// An arrow at the edge of the screen that points at a target out of view. Its element is pinned to the middle of a
/// parent that fills the screen.
/// </summary>
public class TargetIndicator : Component
{
    public required CanvasGroup Group { get; init; }

    /// <summary>Is rotated; unrotated, and without <see cref="AngleOffset"/>, it points left.</summary>
    public required RectTransform Arrow { get; init; }

    public float AngleOffset { get; init; }

    /// <summary>Whose view is tested. Nothing shows without one.</summary>
    public Camera? Camera { get; set; }

    public Transform? Target { get; private set; }

    public bool IsVisible { get; private set; }

    public void SetTarget(Transform target)
    {
        Target = target;
        Refresh();
    }

    /// <summary>Does nothing unless <paramref name="target"/> is the one that is followed.</summary>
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

    protected virtual void ToggleVisibility(bool isVisible) => (IsVisible, Group.Alpha) = (isVisible, isVisible ? 1 : 0);

    protected virtual bool IsOnScreen(Transform target) =>
        Camera!.WorldToViewport(target.Position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };

    /// <summary>After each aiming.</summary>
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

    private void SetArrowToTarget(Vector3 viewport)
    {
        var fromCenter = new Vector2(viewport.X - 0.5f, viewport.Y - 0.5f) * (viewport.Z < 0 ? -1 : 1);
        var longer = MathF.Max(MathF.Abs(fromCenter.X), MathF.Abs(fromCenter.Y));

        // A target exactly behind the view has no direction: point down.
        var onEdge = longer < 1e-4f ? new(0, -0.5f) : fromCenter / (2 * longer);
        var angle = MathF.Atan2(onEdge.Y, onEdge.X);
        Arrow.LocalEulerAngles = new(0, 0, angle / Rotation.Radians - 180 + AngleOffset);

        var rect = (RectTransform)Transform;
        var canvas = rect.ParentRect!.Size;
        var position = canvas * onEdge - Vector2.Normalize(onEdge) * rect.Size / 2;
        var screen = Host.Current.Screen;
        if (screen.Notch > 0)
            position.Y = MathF.Min(position.Y, canvas.Y * (0.5f - (float)screen.Notch / screen.Height) - rect.Height / 2);
        rect.AnchoredPosition = position;
        OnSetToTarget();
    }
}
