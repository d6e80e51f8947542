using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>View and projection of the sun for the shadow map.</summary>
internal static class SunView
{
    /// <summary>
    /// A box around what the camera looks at. It moves in whole steps of shadow pixels, so that the edges of shadows
    /// stand still while the camera glides.
    /// </summary>
    public static Matrix4x4 Of(CameraView camera, int pixels, out float texel)
    {
        var size = camera.Lighting.ShadowDistance;
        texel = size / pixels;
        var direction = Vector3.Normalize(camera.Lighting.SunDirection);
        var up = MathF.Abs(direction.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var turn = Matrix4x4.CreateLookAtLeftHanded(Vector3.Zero, direction, up);
        var focus = Vector3.Transform(camera.Focus, turn);
        focus.X = MathF.Round(focus.X / texel) * texel;
        focus.Y = MathF.Round(focus.Y / texel) * texel;
        return turn * Matrix4x4.CreateTranslation(-focus) * Matrix4x4.CreateOrthographicLeftHanded(size, size, -size * 2, size * 2);
    }
}
