namespace MorvaneWorld.Desktop.Drawing;

/// <summary>The view of the sun for which the shadow map is drawn.</summary>
/// <param name="Texel">Size of one of its pixels in metres; 0 if nothing casts a shadow.</param>
/// <param name="Focus">The middle of the shadowed area.</param>
internal readonly record struct SunView(Matrix4x4 ViewProjection, float Texel, Vector3 Focus, Lighting? Lighting, uint Layers)
{
    /// <summary>Part of the shadowed area that the camera may move without a new shadow map.</summary>
    private const float MaxStep = 0.03f;

    /// <summary>
    /// An orthographic view around the camera's focus. It moves in steps of shadow map pixels, so that the edges of shadows do not flicker
    /// while the camera moves.
    /// </summary>
    public static SunView Of(CameraView camera, int pixels)
    {
        var size = camera.Lighting.ShadowDistance;
        var texel = size / pixels;
        var direction = Vector3.Normalize(camera.Lighting.SunDirection);
        var up = MathF.Abs(direction.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var turn = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, direction, up);
        var focus = Vector3.Transform(camera.Focus, turn);
        focus.X = MathF.Round(focus.X / texel) * texel;
        focus.Y = MathF.Round(focus.Y / texel) * texel;
        var view = turn * Matrix4x4.CreateTranslation(-focus) * Matrix4x4.CreateOrthographicLeftHanded(size, size, -size * 2, size * 2);
        return new(view, texel, camera.Focus, camera.Lighting, camera.Layers);
    }

    /// <summary>Whether a camera can still use its shadow map a frame later.</summary>
    public bool Fits(CameraView camera) =>
        camera.Lighting == Lighting && camera.Layers == Layers
        && Vector3.Distance(camera.Focus, Focus) < Lighting.ShadowDistance * MaxStep;
}
