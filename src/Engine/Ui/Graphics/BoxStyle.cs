using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The style of a <see cref="Box"/>: corner radius, gradient, rim, shadow and grain.</summary>
public sealed record BoxStyle
{
    public static readonly BoxStyle Empty = new();

    /// <summary>Corner radius. Half the height or more makes a pill shape.</summary>
    public float Corner { get; init; }

    public Color Top { get; init; } = Color.Clear;

    public Color Bottom { get; init; } = Color.Clear;

    /// <summary>Colour of a soft highlight in the upper half.</summary>
    public Color Light { get; init; } = Color.Clear;

    public float RimWidth { get; init; }

    /// <summary>Distance of the rim from the border.</summary>
    public float RimInset { get; init; }

    public Color RimTop { get; init; } = Color.Clear;

    public Color RimBottom { get; init; } = Color.Clear;

    public Color Shadow { get; init; } = Color.Clear;

    public float ShadowBlur { get; init; }

    public Vector2 ShadowOffset { get; init; }

    /// <summary>An inner shadow at the upper border, for sunken boxes.</summary>
    public Color InnerShadow { get; init; } = Color.Clear;

    public float InnerShadowDepth { get; init; } = 10f;

    /// <summary>A thin highlight below the upper border.</summary>
    public Color Sheen { get; init; } = Color.Clear;

    /// <summary>Strength of the grain texture, from 0 to 1.</summary>
    public float Grain { get; init; }

    public BoxStyle Filled(Color color) => this with { Top = color, Bottom = color };

    public BoxStyle Filled(Color top, Color bottom) => this with { Top = top, Bottom = bottom };

    public BoxStyle Rimmed(Color color, float width) => this with { RimTop = color, RimBottom = color, RimWidth = width };

    public static BoxStyle Mix(BoxStyle from, BoxStyle to, float t) => t <= 0f ? from : t >= 1f ? to : new BoxStyle
    {
        Corner = Mix(from.Corner, to.Corner, t),
        Top = Color.Lerp(from.Top, to.Top, t),
        Bottom = Color.Lerp(from.Bottom, to.Bottom, t),
        Light = Color.Lerp(from.Light, to.Light, t),
        RimWidth = Mix(from.RimWidth, to.RimWidth, t),
        RimInset = Mix(from.RimInset, to.RimInset, t),
        RimTop = Color.Lerp(from.RimTop, to.RimTop, t),
        RimBottom = Color.Lerp(from.RimBottom, to.RimBottom, t),
        Shadow = Color.Lerp(from.Shadow, to.Shadow, t),
        ShadowBlur = Mix(from.ShadowBlur, to.ShadowBlur, t),
        ShadowOffset = Vector2.Lerp(from.ShadowOffset, to.ShadowOffset, t),
        InnerShadow = Color.Lerp(from.InnerShadow, to.InnerShadow, t),
        InnerShadowDepth = Mix(from.InnerShadowDepth, to.InnerShadowDepth, t),
        Sheen = Color.Lerp(from.Sheen, to.Sheen, t),
        Grain = Mix(from.Grain, to.Grain, t),
    };

    private static float Mix(float from, float to, float t) => from + (to - from) * t;
}
