namespace MorvaneWorld.Content.Hud;

/// <summary>The content of a button at the lower edge of the map: a picture, with a caption and room for a key in a wide window.</summary>
internal static class CaptionedPicture
{
    /// <summary>In a wide window.</summary>
    public const float ButtonHeight = 100, ButtonFromBelow = 36;

    public static Row Build(Component picture, float size, float wideSize, string caption)
    {
        var title = Title(caption).OneLine();
        var content = Row(18, picture, title).Place(Align.Center);
        return content.With(new WidthListener(isWide =>
        {
            title.Object.ActiveSelf = isWide;
            picture.Size(isWide ? wideSize : size, isWide ? wideSize : size);
            content.Pad(isWide ? new Edges(0, 0, 62, 0) : new Edges(0));
        }));
    }

    /// <summary>The key of the button, visible in wide windows only.</summary>
    public static CanvasGroup ButtonKey(Key key) => KeyCap(key).Pin(Anchor.Right, -26, 0);
}
