using SkiaSharp;

namespace MorvaneWorld.Content.Look;

/// <summary>Box styles: the backgrounds of panels, cards, slots and buttons.</summary>
public static class Plates
{
    public static readonly BoxStyle Panel = new()
    {
        Corner = 28,
        Top = Color.FromHex("2E2F38"),
        Bottom = Color.FromHex("17191F"),
        Light = Palette.EdgeLit.WithAlpha(0.05f),
        Grain = 0.07f,
        RimWidth = 2.5f,
        RimInset = 5,
        RimTop = Palette.EdgeLit.WithAlpha(0.9f),
        RimBottom = Palette.Edge.WithAlpha(0.25f),
        Shadow = Color.Black.WithAlpha(0.6f),
        ShadowBlur = 44,
        ShadowOffset = new(0, 18),
        Sheen = Color.White.WithAlpha(0.05f),
    };

    /// <summary>A raised part of a panel.</summary>
    public static readonly BoxStyle Card = new()
    {
        Corner = 22,
        Top = Color.FromHex("353741"),
        Bottom = Color.FromHex("25272F"),
        Grain = 0.05f,
        RimWidth = 2,
        RimTop = Color.FromHex("57534F"),
        RimBottom = Color.FromHex("2C2C33"),
        Sheen = Color.White.WithAlpha(0.06f),
        Shadow = Color.Black.WithAlpha(0.3f),
        ShadowBlur = 12,
        ShadowOffset = new(0, 5),
    };

    /// <summary>A recessed part of a panel: lists, pictures, text fields.</summary>
    public static readonly BoxStyle Well = new()
    {
        Corner = 20,
        Top = Color.FromHex("101217"),
        Bottom = Color.FromHex("171920"),
        InnerShadow = Color.Black.WithAlpha(0.55f),
        InnerShadowDepth = 18,
        RimWidth = 2,
        RimTop = Color.FromHex("0B0C10"),
        RimBottom = Color.FromHex("3A3B43"),
    };

    /// <summary>A part that is filled step by step. Lighter than a well, because it is empty at first.</summary>
    public static readonly BoxStyle Shelf = Well with
    {
        Top = Well.Top.WithAlpha(0.45f),
        Bottom = Well.Bottom.WithAlpha(0.45f),
        InnerShadow = Well.InnerShadow.WithAlpha(0.25f),
    };

    public static readonly BoxStyle Slot = new()
    {
        Corner = 24,
        Top = Color.FromHex("34363F"),
        Bottom = Color.FromHex("1A1C22"),
        Light = Color.FromHex("8A8C9C").WithAlpha(0.26f),
        RimWidth = 4,
        RimTop = Palette.Edge,
        RimBottom = Palette.Edge.Darker(0.72f),
        Grain = 0.04f,
        Shadow = Color.Black.WithAlpha(0.35f),
        ShadowBlur = 10,
        ShadowOffset = new(0, 4),
    };

    public static readonly BoxStyle EmptySlot = Slot with
    {
        Top = Color.FromHex("14161B"),
        Bottom = Color.FromHex("1B1D23"),
        Light = Color.Clear,
        InnerShadow = Color.Black.WithAlpha(0.5f),
        InnerShadowDepth = 16,
        RimWidth = 2.5f,
        RimTop = Color.FromHex("3A3833"),
        RimBottom = Color.FromHex("33322F"),
        Shadow = Color.Clear,
    };

    public static readonly BoxStyle Button = new()
    {
        Corner = 20,
        Top = Color.FromHex("3D404B"),
        Bottom = Color.FromHex("272931"),
        RimWidth = 2.5f,
        Grain = 0.05f,
        RimTop = Color.FromHex("8C7B62"),
        RimBottom = Color.FromHex("4A4036"),
        Sheen = Color.White.WithAlpha(0.14f),
        Shadow = Color.Black.WithAlpha(0.45f),
        ShadowBlur = 16,
        ShadowOffset = new(0, 7),
    };

    public static readonly BoxStyle PrimaryButton = Button with
    {
        Top = Color.FromHex("F09A57"),
        Bottom = Palette.EmberDeep,
        RimTop = Color.FromHex("FFC890"),
        RimBottom = Color.FromHex("8E3F12"),
        Light = Color.FromHex("FFD9A0").WithAlpha(0.18f),
        Sheen = Color.White.WithAlpha(0.4f),
        Shadow = Color.FromHex("3A1606").WithAlpha(0.65f),
        ShadowBlur = 22,
    };

    /// <summary>For actions that cannot be undone.</summary>
    public static readonly BoxStyle DangerButton = PrimaryButton with
    {
        Top = Color.FromHex("C9544A"),
        Bottom = Color.FromHex("7E2622"),
        RimTop = Color.FromHex("F0988A"),
        RimBottom = Color.FromHex("55140F"),
        Light = Color.Clear,
        Shadow = Color.FromHex("2A0806").WithAlpha(0.65f),
    };

    public static readonly BoxStyle DisabledButton = Button with
    {
        Top = Color.FromHex("2A2C33"),
        Bottom = Color.FromHex("2A2C33"),
        RimTop = Color.FromHex("45423F"),
        RimBottom = Color.FromHex("3A3836"),
        Light = Color.Clear,
        Sheen = Color.Clear,
        Shadow = Color.Clear,
    };

    /// <summary>The background of bars and sliders.</summary>
    public static readonly BoxStyle Groove = new()
    {
        Corner = 100,
        Top = Color.FromHex("0C0D11"),
        Bottom = Color.FromHex("15171D"),
        RimWidth = 2,
        RimTop = Color.FromHex("08090C"),
        RimBottom = Color.FromHex("44454E"),
        InnerShadow = Color.Black.WithAlpha(0.5f),
        InnerShadowDepth = 8,
    };

    /// <summary>With round ends, for elements over the map.</summary>
    public static readonly BoxStyle Pill =
        Panel with { Corner = 100, RimInset = 0, RimWidth = 3, ShadowBlur = 30, ShadowOffset = new(0, 10), Light = Color.Clear };

    /// <summary>A key of the keyboard.</summary>
    public static readonly BoxStyle Key = new()
    {
        Corner = 12,
        Top = Color.FromHex("3A3C46"),
        Bottom = Color.FromHex("1D1F26"),
        RimWidth = 2.5f,
        RimTop = Palette.EdgeLit.WithAlpha(0.7f),
        RimBottom = Palette.Edge.WithAlpha(0.7f),
        Shadow = Color.Black.WithAlpha(0.5f),
        ShadowBlur = 6,
        ShadowOffset = new(0, 4),
    };

    /// <summary>The background of a heading that stays at the top of a list.</summary>
    public static readonly BoxStyle StickyHeader = Panel with { Corner = 20, RimInset = 0, RimWidth = 2, ShadowBlur = 22, Light = Color.Clear };

    /// <summary>Returns the style with its border in the colour of a rarity or state.</summary>
    public static BoxStyle In(this BoxStyle plate, Color color) => plate with
    {
        RimTop = color,
        RimBottom = color.Darker(0.62f),
        Light = color.WithAlpha(Math.Max(plate.Light.A, 0.16f)),
    };

    /// <summary>Marks a card of a list as chosen. The gold rim of a focused one stays visible around it.</summary>
    public static BoxStyle Chosen(this BoxStyle plate) => BoxStyle.Empty.Rimmed(Palette.Ember, 5) with
    {
        Corner = plate.Corner,
        RimInset = 5,
        Light = Palette.Ember.WithAlpha(0.15f),
    };

    /// <summary>The plain filling of a bar. <see cref="Widgets.Bar"/> draws its own, which becomes brighter towards its end.</summary>
    public static BoxStyle Filling(Color color) => new()
    {
        Corner = 100,
        Top = color.Lighter(0.18f),
        Bottom = color.Darker(0.7f),
        Sheen = Color.White.WithAlpha(0.35f),
    };

    internal static BoxStyle Lit(this BoxStyle plate) => plate with
    {
        Top = plate.Top.Lighter(0.09f),
        Bottom = plate.Bottom.Lighter(0.07f),
        RimTop = plate.RimTop.Lighter(0.15f),
    };

    /// <summary>For a control that Tab has reached. Gold would hardly be visible on orange.</summary>
    internal static BoxStyle Focused(this BoxStyle plate) =>
        plate.Lit().Rimmed(plate.Top == PrimaryButton.Top ? Palette.Bone : Palette.Gold, Math.Max(4f, plate.RimWidth));

    internal static BoxStyle Pressed(this BoxStyle plate) => plate with
    {
        Top = plate.Top.Darker(0.82f),
        Bottom = plate.Bottom.Darker(0.86f),
        Sheen = Color.Clear,
        ShadowBlur = plate.ShadowBlur * 0.5f,
        ShadowOffset = plate.ShadowOffset * 0.4f,
    };

    /// <summary>Draws a round panel with a shadow in the centre of an element of this size.</summary>
    public static void DrawDisc(SKCanvas canvas, Vector2 size, float radius)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        using var shadow =
            new SKPaint { IsAntialias = true, Color = new SKColor(0, 0, 0, 120), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4) };
        canvas.DrawCircle(x, y + 2, radius, shadow);
        using var ground = SKShader.CreateLinearGradient(
            new SKPoint(0, 0), new SKPoint(0, size.Y), [Panel.Top.ToSkia(), Panel.Bottom.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = ground };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>The background of handwritten texts, which use <see cref="Look.Paper.Ink"/>.</summary>
    public static BoxStyle Paper(string top = "E2D3B0", string bottom = "C9B48A") => new()
    {
        Corner = 10,
        Top = Color.FromHex(top),
        Bottom = Color.FromHex(bottom),
        Grain = 0.18f,
        Light = Color.White.WithAlpha(0.14f),
        RimWidth = 3,
        RimTop = Color.FromHex("F2E8CF"),
        RimBottom = Color.FromHex("8D7850"),
        Shadow = Color.Black.WithAlpha(0.6f),
        ShadowBlur = 40,
        ShadowOffset = new(0, 16),
    };
}
