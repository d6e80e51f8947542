using MorvaneWorld.Character;
using MorvaneWorld.Core;

namespace MorvaneWorld.World;

/// <summary>Rotates the map by dragging around the avatar, as on a turntable.</summary>
public sealed class TouchRotationInput(IInputController pointer, PlayerModule player, [Id(CameraTags.World)] Camera camera) : CameraRotationInput
{
    private float avatarAngle;

    public override Mode GetMode => Mode.Indirect;

    public override bool CanBeRotated() => pointer.PointerHeldDown;

    public override bool IsInputStarting() => pointer.PointerPressed;

    public override bool IsDuringInput() => pointer.PointerHeldDown && pointer.Velocity > 0;

    public override bool IsInputEnding() => pointer.PointerReleased;

    public override float RotationValue()
    {
        var before = avatarAngle;
        avatarAngle = AngleOfPointer();
        return Angles.Difference(before, avatarAngle);
    }

    public override Vector2 OnInputStarted()
    {
        avatarAngle = AngleOfPointer();
        return PointerPosition;
    }

    public override void OnInputChange() => avatarAngle = 0;

    private Vector2 PointerPosition => new(pointer.PointerPosition.X, pointer.PointerPosition.Y);

    private float AngleOfPointer()
    {
        if (player.PlayerGameObject is not { } avatar)
            return 0;
        var center = camera.WorldToScreen(avatar.Transform.Position);
        return Angles.Signed(Vector2.UnitY, PointerPosition - new Vector2(center.X, center.Y));
    }
}
