namespace MorvaneWorld.Content.Look;

/// <summary>Text styles: one font family in three widths. <see cref="Small"/> is the minimum size.</summary>
public static class Lettering
{
    public const string Body = "OpenSans_SemiCondensed-Regular";
    public const string Semi = "OpenSans_SemiCondensed-SemiBold";
    public const string SemiBold = "OpenSans_SemiCondensed-Bold";
    public const string Narrow = "OpenSans_Condensed-Bold";

    /// <summary>The font family supports all languages of the game, so there are no fonts per language.</summary>
    public static readonly FontAssetsMasterSettings Fonts = new(
        new Dictionary<string, string> { [FontAssetsMasterSettings.TitleFont] = Narrow },
        new Dictionary<string, IReadOnlyDictionary<string, string>>());

    /// <summary>Names of monsters, places, chapters.</summary>
    public static readonly TextStyle Name = new()
    {
        Font = Narrow,
        Size = 84,
        LetterSpacing = 7,
        Capitals = true,
        Color = Palette.Bone,
        LineHeight = 0.9f,
        Shadow = Palette.Night.WithAlpha(0.7f),
        ShadowBlur = 10,
        ShadowOffset = new(0, 4),
    };

    public static readonly TextStyle Title = new() { Font = Semi, Size = 52, Color = Palette.Bone };

    /// <summary>The heading of a group.</summary>
    public static readonly TextStyle Heading = new() { Font = Semi, Size = 36, LetterSpacing = 4, Capitals = true, Color = Palette.Ash };

    public static readonly TextStyle Button = new() { Font = Semi, Size = 46, LetterSpacing = 0.5f, Color = Palette.Bone };
    public static readonly TextStyle Text = new() { Font = Body, Size = 40, Color = Palette.Bone };
    public static readonly TextStyle Note = new() { Font = Body, Size = 36, Color = Palette.Ash };
    public static readonly TextStyle Small = new() { Font = Semi, Size = 34, Color = Palette.Ash };

    /// <summary>Counts on slots. Legible on any background.</summary>
    public static readonly TextStyle Count = new()
    {
        Font = SemiBold,
        Size = 38,
        Color = Palette.Bone,
        Shadow = Palette.Night.WithAlpha(0.9f),
        ShadowBlur = 5,
        ShadowOffset = new(0, 2),
    };

    /// <summary>Large numbers: levels, rewards, damage.</summary>
    public static readonly TextStyle Number = new()
    {
        Font = Narrow,
        Size = 96,
        Color = Palette.Gold,
        LineHeight = 0.9f,
        Shadow = Palette.Night.WithAlpha(0.8f),
        ShadowBlur = 10,
        ShadowOffset = new(0, 4),
    };

    /// <summary>Returns the style with an outline, for texts directly over the 3D picture.</summary>
    public static TextStyle Inked(this TextStyle style) => style with { Outline = Palette.Night, Shadow = Color.Clear };
}
