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

    /// <summary>The middle of the lines.</summary>
    Middle,

    /// <summary>The middle of the capitals, which looks right on buttons and beside icons.</summary>
    Midline,

    Bottom,
}

public enum TextOverflow
{
    /// <summary>Ends with "…".</summary>
    Ellipsis,

    /// <summary>Goes on beyond the element.</summary>
    Visible,
}
