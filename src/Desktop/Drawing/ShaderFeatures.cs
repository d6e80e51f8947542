namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// How a camera's lit surfaces are compiled. A software driver runs both sides of every branch, so the simple quality compiles
/// out what the frame does not use. The other qualities have one program for all, and never compile when the weather changes.
/// </summary>
[Flags]
internal enum ShaderFeatures
{
    None = 0,
    Simple = 1,
    SunShadows = 2,
    PointLights = 4,

    /// <summary>Wet surfaces, which shine.</summary>
    Wetness = 8,

    /// <summary>Snow on surfaces.</summary>
    Snow = 16,

    /// <summary>Burning, dissolving or cursed materials.</summary>
    Effects = 32,

    /// <summary>Lamps and fires of a location.</summary>
    Lamps = 64,

    /// <summary>Where the processor draws, the map's slow patterns come from textures. A graphics card computes them.</summary>
    Software = 128,

    /// <summary>Where the processor draws, the window's picture marks in alpha what moves by itself or has no depth. See SampleMarks.glsl.</summary>
    Marks = 256,

    /// <summary>For what is drawn over a picture that has been graded.</summary>
    Graded = 512,
    Lights = SunShadows | PointLights | Wetness | Snow,
    Full = Lights | Effects | Lamps,
}

internal static class ShaderFeaturesExtensions
{
    private static readonly int Wet = ShaderProperty.Id("_Wet");
    private static readonly int SnowCover = ShaderProperty.Id("_Snow");
    private static readonly int PlaceWeather = ShaderProperty.Id("_PlaceWeather");
    private static readonly int Fire = ShaderProperty.Id("_Fire");

    private static readonly int[] Effects =
    [
        ShaderProperty.Id("_Burning"), ShaderProperty.Id("_Amount"), ShaderProperty.Id("_diffuseBlendAmount"), ShaderProperty.Id("_ShadowLoss"),
    ];

    private static readonly (ShaderFeatures Feature, string Switch)[] Names =
    [
        (ShaderFeatures.Simple, "SIMPLE"), (ShaderFeatures.SunShadows, "SUN_SHADOWS"),
        (ShaderFeatures.PointLights, "POINT_LIGHTS"), (ShaderFeatures.Wetness, "WET"), (ShaderFeatures.Snow, "SNOWY"),
        (ShaderFeatures.Effects, "EFFECTS"), (ShaderFeatures.Lamps, "LAMPS"), (ShaderFeatures.Software, "SOFTWARE"),
        (ShaderFeatures.Marks, "MARKS"), (ShaderFeatures.Graded, "GRADED"),
    ];

    public static ShaderFeatures FeaturesFor(
        this DrawingQuality quality, Lighting light, ShaderValues globals, bool hasShadows, bool isSoftware)
    {
        if (!quality.IsSimple)
            return ShaderFeatures.Full | (isSoftware ? ShaderFeatures.Marks : 0);
        var isWet = globals.TryGet(Wet, out var wet) && wet.X > 0;
        var isSnowy = globals.TryGet(SnowCover, out var snow) && snow.X > 0;
        // A fire that is out for a moment still has a position. So nothing compiles when it burns again.
        var hasLamps = globals.TryGet(PlaceWeather, out var weather) && weather.W > 0 || globals.TryGet(Fire, out var fire) && fire != default;
        return ShaderFeatures.Simple
            | (hasShadows ? ShaderFeatures.SunShadows : 0)
            | (light.PointLights.Count > 0 ? ShaderFeatures.PointLights : 0)
            | (isWet ? ShaderFeatures.Wetness : 0)
            | (isSnowy ? ShaderFeatures.Snow : 0)
            | (hasLamps ? ShaderFeatures.Lamps : 0)
            | (isSoftware ? ShaderFeatures.Software | ShaderFeatures.Marks : 0);
    }

    /// <summary>Adds the effects that a material shows, or the values that override it.</summary>
    public static ShaderFeatures With(this ShaderFeatures features, Material material, ShaderValues? overrides)
    {
        foreach (var effect in Effects)
            if (material.TryGet(effect, out var amount) && amount.X > 0 || overrides?.TryGet(effect, out amount) == true && amount.X > 0)
                return features | ShaderFeatures.Effects;
        return features;
    }

    /// <summary>The preprocessor symbols of the features.</summary>
    public static IEnumerable<string> Switches(this ShaderFeatures features) =>
        Names.Where(name => features.HasFlag(name.Feature)).Select(name => name.Switch);
}
