namespace MorvaneWorld.Enviro;

/// <summary>Rotates an icon towards a target: one transform around the vertical axis, another one up and down within limits.</summary>
public sealed class BillboardByTransform : Component
{
    private (Transform Target, Transform Yaw, Transform Pitch)? parts;
    private (float Min, float Max) pitchLimit;

    public void SetTransforms(Transform target, Transform yaw, Transform pitch) => parts = (target, yaw, pitch);

    /// <summary>In degrees.</summary>
    public void SetPitchLimit(float min, float max) => pitchLimit = (min, max);

    protected override void OnFollowPicture()
    {
        if (parts is not var (target, yaw, pitch) || target.Object.IsDestroyed)
            return;
        var away = Transform.Position - target.Position;
        var tilt = Angles.Signed(Vector3.UnitY, away with { Z = MathF.Abs(away.Z) }, Vector3.UnitX) - 90;
        yaw.EulerAngles = new(0, Angles.Signed(Vector3.UnitZ, away with { Y = 0 }, Vector3.UnitY), 0);
        pitch.LocalEulerAngles = new(MathF.Min(MathF.Max(tilt, -pitchLimit.Max), -pitchLimit.Min), 0, 0);
    }
}
