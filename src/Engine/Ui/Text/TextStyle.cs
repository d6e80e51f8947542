using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>The style of a text: font, size, colour, spacing, outline and shadow.</summary>
public sealed record TextStyle
{
    public string Font { get; init; } = Fonts.Regular;

    public float Size { get; init; } = 40f;

    public Color Color { get; init; } = Color.White;

    /// <summary>Additional space between letters.</summary>
    public float LetterSpacing { get; init; }

    /// <summary>Line height relative to that of the font.</summary>
    public float LineHeight { get; init; } = 1f;

    public bool Capitals { get; init; }

    /// <summary>Colour of an outline, which makes text readable on top of the 3D picture.</summary>
    public Color Outline { get; init; } = Color.Clear;

    /// <summary>Width of the outline relative to the font size.</summary>
    public float OutlineWidth { get; init; } = 0.07f;

    public Color Shadow { get; init; } = Color.Clear;

    public float ShadowBlur { get; init; } = 6f;

    public Vector2 ShadowOffset { get; init; } = new(0, 3);
}
