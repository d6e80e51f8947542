using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>View and projection of the sun for the shadow map.</summary>
internal static class SunView
{
    /// <summary>
    /// An orthographic view around the camera's focus. It moves in steps of shadow map pixels, so that the edges of shadows do not flicker
    /// while the camera moves.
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
