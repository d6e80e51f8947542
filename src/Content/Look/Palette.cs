namespace MorvaneWorld.Content.Look;

/// <summary>The colours of the user interface.</summary>
public static class Palette
{
    /// <summary>Backgrounds, from dark to light.</summary>
    public static readonly Color Night = Color.FromHex("14161C");
    public static readonly Color Coal = Color.FromHex("1E2027");
    public static readonly Color Iron = Color.FromHex("2C2E36");
    public static readonly Color Steel = Color.FromHex("41444F");

    /// <summary>Borders, and their highlights.</summary>
    public static readonly Color Edge = Color.FromHex("6B5A45");
    public static readonly Color EdgeLit = Color.FromHex("B79A6E");

    /// <summary>Text, and secondary text. Their contrast is at least 4.5 also on the lightest background.</summary>
    public static readonly Color Bone = Color.FromHex("E9DFCB");
    public static readonly Color Ash = Color.FromHex("B7B0A4");

    /// <summary>The accent colour: main actions, the level, fire.</summary>
    public static readonly Color Ember = Color.FromHex("E07A3A");
    public static readonly Color EmberLit = Color.FromHex("EE9350");
    public static readonly Color EmberDeep = Color.FromHex("B9571F");

    /// <summary>Success, and common items.</summary>
    public static readonly Color Moss = Color.FromHex("8FA86B");

    /// <summary>Cold, and rare items.</summary>
    public static readonly Color Frost = Color.FromHex("7FB2C8");

    /// <summary>Damage and errors.</summary>
    public static readonly Color Blood = Color.FromHex("B8403A");

    /// <summary>Currency, and legendary items.</summary>
    public static readonly Color Gold = Color.FromHex("D9B15F");

    /// <summary>Curses and magic.</summary>
    public static readonly Color Violet = Color.FromHex("9A7FB8");

    public static Color Darker(this Color color, float factor) => color * factor;

    public static Color Lighter(this Color color, float part) => Color.Lerp(color, Color.White, part).WithAlpha(color.A);
}
