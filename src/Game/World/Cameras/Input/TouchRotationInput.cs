using MorvaneWorld.Character;

namespace MorvaneWorld.World;

/// <summary>
/// Rotates the map by dragging around the avatar, as on a turntable. Near the avatar it turns less, because a drag through it would turn
/// the map by half a circle.
/// </summary>
public sealed class TouchRotationInput(IInputController pointer, PlayerModule player, [Id(CameraTags.World)] Camera camera) : CameraRotationInput
{
    /// <summary>Radius of the area around the avatar, as a fraction of the screen's height.</summary>
    private const float Hub = 0.16f;

    private Vector2 fromAvatar;

    public override Mode GetMode => Mode.Indirect;

    public override bool CanBeRotated() => pointer.PointerHeldDown;

    public override bool IsInputStarting() => pointer.PointerPressed;

    public override bool IsDuringInput() => pointer.PointerHeldDown && pointer.Velocity > 0;

    public override bool IsInputEnding() => pointer.PointerReleased;

    public override float RotationValue()
    {
        var before = fromAvatar;
        fromAvatar = PointerFromAvatar();
        var angle = Angles.Signed(before, fromAvatar);
        var drag = fromAvatar - before;
        var nearest = before + drag * Math.Clamp(-Vector2.Dot(before, drag) / MathF.Max(drag.LengthSquared(), 1), 0, 1);
        var hub = Hub * Host.Current.Screen.Size.Y;
        if (nearest.Length() >= hub)
            return angle;
        // Equal to the angle at the edge of the area, and 0 for a drag straight through the avatar.
        var slowed = float.RadiansToDegrees((before.X * fromAvatar.Y - before.Y * fromAvatar.X) / (hub * hub));
        return MathF.Abs(slowed) < MathF.Abs(angle) ? slowed : angle;
    }

    public override Vector2 OnInputStarted()
    {
        fromAvatar = PointerFromAvatar();
        return PointerPosition;
    }

    public override void OnInputChange() => fromAvatar = Vector2.Zero;

    private Vector2 PointerPosition => new(pointer.PointerPosition.X, pointer.PointerPosition.Y);

    private Vector2 PointerFromAvatar()
    {
        if (player.PlayerGameObject is not { } avatar)
            return Vector2.Zero;
        var center = camera.WorldToScreen(avatar.Transform.Position);
        return PointerPosition - new Vector2(center.X, center.Y);
    }
}
