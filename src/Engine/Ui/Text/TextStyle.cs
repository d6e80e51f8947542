using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The style of a text: font, size, colour, spacing, outline and shadow.</summary>
public sealed record TextStyle
{
    public string Font { get; init; } = Fonts.Regular;

    public float Size { get; init; } = 40f;

    public Color Color { get; init; } = Color.White;

    /// <summary>Extra room between letters.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Height of a line, 1 being that of the font.</summary>
    public float LineHeight { get; init; } = 1f;

    public bool Capitals { get; init; }

    /// <summary>A line around the letters, for text that stands on the 3D picture.</summary>
    public Color Outline { get; init; } = Color.Clear;

    /// <summary>How far the outline reaches beyond the letters, as a part of the font size.</summary>
    public float OutlineWidth { get; init; } = 0.07f;

    public Color Shadow { get; init; } = Color.Clear;

    public float ShadowBlur { get; init; } = 6f;

    public Vector2 ShadowOffset { get; init; } = new(0, 3);
}
