using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A run of text in one style.</summary>
internal sealed record TextSpan
{
    public required FontFace Face { get; init; }

    public required float Size { get; init; }

    /// <summary>Null for the colour of the whole text.</summary>
    public Color? Color { get; init; }

    /// <summary>Distance above the baseline, relative to the font size.</summary>
    public float Rise { get; init; }

    public bool IsUnderlined { get; init; }

    public bool IsStruck { get; init; }

    public string? Link { get; init; }

    /// <summary>An icon in place of the character.</summary>
    public Sprite? Icon { get; init; }

    /// <summary>Draws the icon in the colour of the text.</summary>
    public bool IsTinted { get; init; }
}
