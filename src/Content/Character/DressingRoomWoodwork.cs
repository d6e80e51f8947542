/*
 * Defines the oak colour and the box styles for the dressing room's furniture, two of which the
 * character panel uses for its chest and buttons; the room's panelling and planks are painted in
 * the same oak.
 */
namespace MorvaneWorld.Content.Character;

/// <summary>The wooden parts of the dressing room.</summary>
internal static class DressingRoomWoodwork
{
    /// <summary>
    /// Has to stay above Drawer and Shelf: static fields are initialised in the order of the text,
    /// and both read it.
    /// </summary>
    public static readonly Color Oak = Color.FromHex("6A4830");

    /// <summary>A dark chest or wardrobe that holds controls.</summary>
    public static readonly BoxStyle Cabinet = Plates.Panel with
    {
        Corner = 20,
        Top = Color.FromHex("3A2A20"),
        Bottom = Color.FromHex("1A130F"),
        Grain = 0.12f,
        RimWidth = 4,
        RimInset = 10,
        ShadowOffset = new(0, -12),
    };

    public static readonly BoxStyle Drawer =
        Plates.Button with { Corner = 12, Top = Oak.Darker(0.72f), Bottom = Oak.Darker(0.42f), Grain = 0.12f };

    public static readonly BoxStyle Shelf = new()
    {
        Corner = 5,
        Top = Oak.Lighter(0.15f),
        Bottom = Oak.Darker(0.55f),
        Grain = 0.14f,
        Sheen = Color.White.WithAlpha(0.2f),
        Shadow = Color.Black.WithAlpha(0.6f),
        ShadowBlur = 18,
        ShadowOffset = new(0, 12),
    };
}
