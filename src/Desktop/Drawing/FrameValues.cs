/*
 * Gathers a camera's matrices, the sun, sky, fog and nearest point lights into one block of memory
 * that shaders read as it lies. Of fills it in a single pass: the object initializer sets the
 * matrices and packs spare vector components with scalars, then the inverse matrix and the light
 * arrays are derived from that. With a sampled picture, its shift goes into the projection before
 * the depth is stretched.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Camera and lighting values for all shaders, in the layout of their uniform block "Frame".</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FrameValues
{
    private const int MaxLights = 8;

    /// <summary>Converts depth from the range 0 to 1 of System.Numerics to the range −1 to 1 of OpenGL.</summary>
    private static readonly Matrix4x4 StretchDepth = new(
        1, 0, 0, 0,
        0, 1, 0, 0,
        0, 0, 2, 0,
        0, 0, -1, 1);

    /// <summary>
    /// Order and size of the fields from here on are the layout, so inserting or moving one shifts
    /// what shaders read after it.
    /// </summary>
    public Matrix4x4 View;
    public Matrix4x4 ViewProjection;
    public Matrix4x4 InverseViewProjection;
    public Matrix4x4 SunViewProjection;
    public Vector4 CameraPosition;
    /// <summary>
    /// W is the shadow strength, or 0 if the sun's view has no texel size.
    /// </summary>
    public Vector4 SunDirection;
    public Vector4 SunColor;
    public Vector4 SkyColor;
    public Vector4 GroundColor;
    public Vector4 HorizonColor;
    public Vector4 ZenithColor;
    public Vector4 FogColor;
    /// <summary>
    /// W is the number of filled lights, at most MaxLights; later entries stay zero.
    /// </summary>
    public Vector4 FogRange;
    public Vector4 Picture;
    public Vector4 CameraStep;
    public Lights LightPositions;
    public Lights LightColors;

    [InlineArray(MaxLights)]
    public struct Lights
    {
        /// <summary>
        /// An inline array must declare exactly one field, which the runtime repeats MaxLights
        /// times.
        /// </summary>
        private Vector4 first;
    }

    /// <param name="sampled">How the picture is sampled, if several add up to a sharper one.</param>
    public static FrameValues Of(CameraView camera, in SunView sun, float time, float minLineWidth, SampledPicture? sampled = null)
    {
        var light = camera.Lighting;
        var values = new FrameValues
        {
            View = camera.View,
            ViewProjection = camera.ViewProjection * (sampled?.Shift ?? Matrix4x4.Identity) * StretchDepth,
            SunViewProjection = sun.ViewProjection * StretchDepth,
            CameraPosition = new(camera.Position, time),
            SunDirection = new(Vector3.Normalize(light.SunDirection), sun.Texel > 0 ? light.ShadowStrength : 0),
            SunColor = AsLight(light.SunColor) * light.SunIntensity,
            SkyColor = AsLight(light.SkyColor) * light.AmbientIntensity,
            GroundColor = AsLight(light.GroundColor) * light.AmbientIntensity,
            HorizonColor = light.HorizonColor,
            ZenithColor = light.ZenithColor,
            FogColor = light.FogColor.WithAlpha(light.FogDensity),
            FogRange = new(light.FogStart, light.FogEnd, sun.Texel, Math.Min(light.PointLights.Count, MaxLights)),
            Picture = new(minLineWidth, 0, 1 / (sampled?.Enlargement ?? 1), 0),
            CameraStep = sampled?.CameraStep ?? default,
        };
        // Needs the finished ViewProjection, so that the inverse also undoes the shift and the
        // stretched depth.
        Matrix4x4.Invert(values.ViewProjection, out values.InverseViewProjection);
        // If there are more than eight, use those nearest to the camera's focus.
        var lights = light.PointLights.Count <= MaxLights
            ? light.PointLights
            : [.. light.PointLights.OrderBy(l => Vector3.DistanceSquared(l.Position, camera.Focus)).Take(MaxLights)];
        for (var i = 0; i < lights.Count; i++)
        {
            values.LightPositions[i] = new(lights[i].Position, lights[i].Range);
            values.LightColors[i] = AsLight(lights[i].Color) * lights[i].Intensity;
        }

        return values;
    }

    /// <summary>
    /// Squaring approximates the conversion from sRGB to linear light: 0.5 becomes 0.25. Callers
    /// multiply the whole vector, so W ends up as the intensity.
    /// </summary>
    private static Vector4 AsLight(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B, 1);
}
