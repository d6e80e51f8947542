using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A run of text in one style.</summary>
internal sealed record TextSpan
{
    public required FontFace Face { get; init; }

    public required float Size { get; init; }

    /// <summary>None = the colour of the whole text.</summary>
    public Color? Color { get; init; }

    /// <summary>Above the line, in its size.</summary>
    public float Rise { get; init; }

    public bool IsUnderlined { get; init; }

    public bool IsStruck { get; init; }

    public string? Link { get; init; }

    /// <summary>A picture in place of one character.</summary>
    public Sprite? Icon { get; init; }

    /// <summary>The picture takes the colour of the text.</summary>
    public bool IsTinted { get; init; }
}
