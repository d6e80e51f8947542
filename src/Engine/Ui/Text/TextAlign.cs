namespace MorvaneWorld.Engine.Ui;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum TextPlace
{
    Top,

    /// <summary>Centres the lines vertically.</summary>
    Middle,

    /// <summary>Centres the capital letters vertically, which looks balanced on buttons and beside icons.</summary>
    Midline,

    Bottom,
}

public enum TextOverflow
{
    /// <summary>Truncates the text with "…".</summary>
    Ellipsis,

    /// <summary>The text may extend beyond the element.</summary>
    Visible,
}
