/*
 * Builds a hanging shop sign from an iron bracket, a framed board and a flat emblem on both faces.
 * It sets no placement of its own: its coordinates are relative to the house placed before, with
 * the front at z = 0 and the street towards negative z. ShopSign selects one list of coloured
 * outlines from Emblems and turns each into triangles, stacked in the order of the list.
 */
namespace MorvaneWorld.Content.Scenery;

/// <summary>Signs of a cobbler, a baker and an inn, which hang across the street.</summary>
internal static class ShopSigns
{
    /// <summary>
    /// Height of the board's middle. With its half height of 0.4 it spans 2.46 to 3.26 m, below the
    /// bar at 3.42 m.
    /// </summary>
    private const float Height = 2.86f;
    /// <summary>
    /// Position of the board's middle along z. The board reaches from −1.4 to −0.56, within the bar
    /// that ends at −1.5.
    /// </summary>
    private const float Out = -0.98f;

    private static readonly Color Gold = Color.FromHex("E8B850"), Crust = Color.FromHex("E0A054"), Foam = Color.FromHex("FFF4DC");
    private static readonly Color Board = Color.FromHex("6C2C28"), Iron = Color.FromHex("34262A");

    /// <summary>Convex parts, drawn over each other. Widths are from −1 to 1, from the street towards the house.</summary>
    private static readonly (Color Color, Vector2[] Outline)[][] Emblems =
    [
        [
            (Gold, [new(-0.05f, 0.8f), new(0.5f, 0.8f), new(0.42f, -0.3f), new(0, -0.3f)]),
            (Gold, [new(0.42f, -0.1f), new(0.5f, -0.58f), new(-0.62f, -0.58f), new(-0.6f, -0.34f), new(-0.4f, -0.2f), new(0, -0.08f)]),
            (Gold * 0.6f, [new(-0.64f, -0.56f), new(0.5f, -0.56f), new(0.5f, -0.7f), new(-0.64f, -0.7f)]),
            (Gold * 0.6f, [new(-0.1f, 0.8f), new(0.55f, 0.8f), new(0.53f, 0.6f), new(-0.08f, 0.6f)]),
        ],
        [
            (Crust, [new(-0.8f, -0.2f), new(-0.72f, 0.16f), new(-0.4f, 0.42f), new(0, 0.5f), new(0.4f, 0.42f), new(0.72f, 0.16f),
                new(0.8f, -0.2f), new(0.6f, -0.42f), new(-0.6f, -0.42f)]),
            (Foam, [new(-0.5f, -0.12f), new(-0.34f, 0.3f), new(-0.24f, 0.3f), new(-0.38f, -0.12f)]),
            (Foam, [new(-0.08f, -0.12f), new(0.04f, 0.36f), new(0.14f, 0.36f), new(0.04f, -0.12f)]),
            (Foam, [new(0.34f, -0.12f), new(0.4f, 0.3f), new(0.5f, 0.27f), new(0.46f, -0.12f)]),
        ],
        [
            (Gold * 0.8f, [new(-0.78f, 0.34f), new(-0.2f, 0.34f), new(-0.2f, -0.42f), new(-0.6f, -0.42f), new(-0.78f, -0.2f)]),
            (Board, [new(-0.62f, 0.18f), new(-0.3f, 0.18f), new(-0.3f, -0.26f), new(-0.54f, -0.26f), new(-0.62f, -0.16f)]),
            (Gold, [new(-0.34f, 0.4f), new(0.56f, 0.4f), new(0.62f, -0.68f), new(-0.4f, -0.68f)]),
            (Gold * 0.6f, [new(-0.38f, -0.44f), new(0.6f, -0.44f), new(0.61f, -0.56f), new(-0.39f, -0.56f)]),
            (Foam, [new(-0.46f, 0.36f), new(-0.42f, 0.66f), new(-0.12f, 0.82f), new(0.3f, 0.8f), new(0.64f, 0.62f), new(0.66f, 0.34f),
                new(0.5f, 0.2f), new(0.3f, 0.34f), new(-0.2f, 0.26f)]),
        ],
    ];

    /// <summary>Adds a sign on a bracket to the last house.</summary>
    /// <param name="x">Distance from the middle of its front.</param>
    public static void ShopSign(this PlaceBuilder place, float x, int kind)
    {
        const float HalfWidth = 0.42f, HalfHeight = 0.4f;
        place.Beam(Iron, new(x, 3.42f, 0), new(x, 3.42f, -1.5f), 0.03f);
        place.Beam(Iron, new(x, 3.05f, 0), new(x, 3.42f, -0.5f), 0.02f);
        foreach (var side in (ReadOnlySpan<float>)[-0.3f, 0.3f])
            place.Beam(Iron, new(x, 3.42f, Out + side), new(x, Height + HalfHeight, Out + side), 0.012f);
        // The frame is 5 cm larger on each side but 2 cm thinner than the board, so it shows only
        // as a rim and shares no surface with it.
        place.Box(Gold * 0.7f, new(x, Height, Out), new(0.05f, HalfHeight * 2 + 0.1f, HalfWidth * 2 + 0.1f));
        place.Box(Board, new(x, Height, Out), new(0.07f, HalfHeight * 2, HalfWidth * 2));
        // The kind must not be negative; numbers beyond the last emblem start again, so 3 gives
        // the same as 0.
        foreach (var (layer, (color, outline)) in Emblems[kind % Emblems.Length].Index())
            place.Add(color, solid =>
            {
                foreach (var face in (ReadOnlySpan<float>)[-1, 1])
                {
                    // The first part lies 1 cm in front of the board and each later one 6 mm
                    // further out, which keeps surfaces from flickering through each other.
                    Vector3 At(Vector2 point) => new(x + face * (0.045f + layer * 0.006f), Height + point.Y * HalfHeight, Out + point.X * HalfWidth);
                    // Triangles from the average of the corners cover the shape only if each edge
                    // can be seen from there, as in a convex outline.
                    var middle = At(outline.Aggregate(Vector2.Add) / outline.Length);
                    for (var i = 0; i < outline.Length; i++)
                    {
                        Vector3 a = At(outline[i]), b = At(outline[(i + 1) % outline.Length]);
                        // The same points serve both faces, which need opposite windings. Checking
                        // each triangle also lets outlines be listed in either direction.
                        var isOutwards = Vector3.Cross(a - middle, b - middle).X * face > 0;
                        solid.Triangle(middle, isOutwards ? a : b, isOutwards ? b : a);
                    }
                }
            });
    }
}
