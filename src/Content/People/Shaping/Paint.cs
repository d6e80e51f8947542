namespace MorvaneWorld.Content.People;

/// <summary>The type of a surface. The shader "Person" reads its number from the alpha of the vertex colour.</summary>
internal enum SurfaceKind
{
    Cloth,
    Metal,
    Mail,
    Hair,
    Skin,

    /// <summary>Skin that is part of an outfit. Uses the skin tone of the wearer.</summary>
    WearerSkin,
    Glow,
}

internal readonly record struct Paint(Color Color, SurfaceKind SurfaceKind)
{
    public static readonly Paint WearerSkin = new(Color.White, SurfaceKind.WearerSkin);

    public static Paint Cloth(string hex) => new(Color.FromHex(hex), SurfaceKind.Cloth);

    public static Paint Metal(string hex) => new(Color.FromHex(hex), SurfaceKind.Metal);

    public static Paint Mail(string hex) => new(Color.FromHex(hex), SurfaceKind.Mail);

    public Paint Shaded(float factor) => this with { Color = Color * factor };

    public uint Pack(float shade) => (Color * shade).WithAlpha((int)SurfaceKind / 8f).ToBytes();
}
