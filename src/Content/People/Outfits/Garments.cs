using static MorvaneWorld.Content.People.HumanSkeleton;

namespace MorvaneWorld.Content.People;

/// <summary>Creates garments for one body. Outfits combine them.</summary>
internal sealed class Garments(ShapeBuilder builder, Figure figure)
{
    public static readonly Paint Brass = Paint.Metal("D2A548");
    public static readonly Paint Silver = Paint.Metal("C4CCD6");
    public static readonly Paint Leather = Paint.Cloth("46301F");
    public static readonly Paint Linen = Paint.Cloth("E4D8BC");

    /// <summary>Height of belts, and of the border between upper and lower garments.</summary>
    public const float Waist = 1065;

    public ShapeBuilder ShapeBuilder => builder;

    public Figure Figure => figure;

    public Sheet Shirt(Paint paint, float neckline = 1502)
    {
        if (neckline < 1502)
            builder.Sheet(figure.Torso, Paint.WearerSkin, 1502, neckline - 20, -3, -70, 70);
        return builder.Sheet(figure.Torso, paint, Edge.Of(0, neckline, 50, 1502, 180, 1502), 1030, 3);
    }

    /// <summary>
    /// A sleeveless layer over the shirt, with a V-neck down to the neckline. With fewer vertices, the shirt would show through below it.
    /// </summary>
    public Sheet Vest(Paint paint, float neckline, float lift = 10)
    {
        var top = Edge.Of(0, neckline, 30, MathF.Max(neckline, 1440), 52, 1492, 180, 1496);
        return builder.Add(new(figure.Torso, paint, top, Waist - 15, lift) { IsDetailed = true });
    }

    /// <param name="underMantle">Whether to omit the shoulder, which could show through a mantle.</param>
    public Sheet Sleeves(Paint paint, float end = 900, float lift = 3, bool underMantle = false)
    {
        if (end > 905)
            builder.Sheet(figure.Arm, Paint.WearerSkin, end + 15, 880, -5);
        return builder.Sheet(figure.Arm, paint, underMantle ? 1405 : figure.Arm.Top, end, lift);
    }

    public Sheet Cuffs(Paint paint, float top, float bottom = 895, float lift = 9) => builder.Sheet(figure.Arm, paint, top, bottom, lift);

    /// <summary>Bare hands, or gloves with the given paint.</summary>
    public void Hands(Paint? gloves = null)
    {
        var paint = gloves ?? Paint.WearerSkin;
        var size = figure.Pick(1, 0.9f);
        builder.Cover(figure.Palm, paint);
        foreach (var (z, length, bone) in (ReadOnlySpan<(float, float, string)>)[(28, 76, "index"), (9.5f, 84, "fingers"),
            (-9, 78, "fingers"), (-27, 62, "fingers")])
        {
            var knuckle = new Vector3(301, 802, 57 + z * size);
            builder.Cord(paint, isPaired: true,
                (knuckle + new Vector3(0, 10, 0), 10.5f * size, Weight("hand.r")),
                (knuckle + new Vector3(-1, -0.24f * length, z * 0.03f), 10 * size, Weight(bone + "1.r")),
                (knuckle + new Vector3(-7, -0.6f * length, z * 0.07f), 9.2f * size, Weight(bone + "2.r")),
                (knuckle + new Vector3(-17, -0.92f * length * size, z * 0.1f), 7.8f * size, Weight(bone + "2.r")));
        }

        builder.Cord(paint, isPaired: true,
            (new(295, 860, 72), 16 * size, Weight("hand.r")), (new(287, 831, 97), 12 * size, Weight("thumb.r")),
                (new(281, 798, 110), 9.3f * size, Weight("thumb.r")));
    }

    public void Trousers(Paint paint, float top = 1000)
    {
        builder.Sheet(figure.Torso, paint, 1050, 850, 0);
        builder.Sheet(figure.Leg, paint, top, 100, 0);
    }

    public void Boots(Paint paint, float top, Paint? cuff = null)
    {
        var shaft = builder.Sheet(figure.Leg, paint, top, 80, 6);
        if (cuff is { } turned)
            builder.Add(shaft with { Paint = turned, Top = top + 6, Bottom = top - 58, Lift = 13 });
        Shoes(paint);
    }

    public void Shoes(Paint paint)
    {
        builder.Hem(builder.Cover(figure.Foot, paint, 3), Paint.Cloth("241A16"), 16);
        builder.Ball(Paint.Cloth("241A16"), new(114, 5, 36), new(48, 5, 106), Weight("foot.r"), isPaired: true);
    }

    /// <summary>A garment that hangs from the waist, with a gap in front given as an angle to each side.</summary>
    public Sheet Tails(Paint paint, Edge bottom, float gap = 0, float lift = 8) =>
        builder.Sheet(figure.Skirt, paint, Waist, bottom, lift, gap, 360 - gap, hangs: true);

    public void Belt(Paint paint, Paint buckle, float lift = 22)
    {
        const float top = Waist + 20, bottom = Waist - 26;
        builder.Sheet(figure.Torso, paint, top, bottom, lift);
        builder.Sheet(figure.Torso, buckle, top + 5, bottom - 5, lift + 4, -11, 11);
        builder.Sheet(figure.Torso, paint, top - 6, bottom + 6, lift + 6, -6.5f, 6.5f);
    }

    public void Pouch(Paint paint, float angle)
    {
        var spot = figure.Skirt.At(angle, 985);
        var turn = Rotation.Look(spot.Normal);
        builder.Box(paint, spot.Lifted(22), new(78, 88, 44), spot.Weight, turn);
        builder.Box(paint.Shaded(0.75f), spot.Lifted(25) + new Vector3(0, 24, 0), new(86, 46, 50), spot.Weight, turn);
        builder.Stud(figure.Skirt, Brass, angle, 998, 54, 10);
    }

    /// <summary>The sword's strap, from the right shoulder to the left hip.</summary>
    public void Baldric(Paint paint, float lift)
    {
        // The width, then angle, height and lift of each point.
        builder.Strap(figure.Torso, paint, 36, 62, 1468, lift, 34, 1390, lift, 0, 1260, lift, -42, 1140, lift, -80, 1085, lift);
        builder.Strap(
            figure.Torso, paint, 36, 62, 1468, lift, 120, 1462, lift, 150, 1380, lift, 182, 1250, lift, 235, 1130, lift, 280, 1085, lift);
    }

    public void Buttons(Paint paint, float angle, float top, float bottom, int count, float lift, float radius = 9)
    {
        for (var i = 0; i < count; i++)
            builder.Stud(figure.Torso, paint, angle, float.Lerp(top, bottom, i / (count - 1f)), lift, radius);
    }

    /// <summary>Covers the shoulders, with a point in front and at the back.</summary>
    public Sheet Mantle(Paint paint, float front, float back, float lift = 6) => builder.Sheet(
        figure.Mantle, paint, figure.Mantle.Top, Edge.Of(0, front, 35, (front + 1350) / 2 + 12, 90, 1345, 140, (back + 1350) / 2, 180,
            back), lift, hangs: true);

    /// <summary>A hood that lies around the neck and on the back.</summary>
    public void Hood(Paint paint, float lift = 0)
    {
        var chest = Weight("chest");
        var wide = figure.Pick(74, 64) + lift;
        builder.Cord(paint, isPaired: true,
            (new(4, 1470, wide + 20), 15, chest), (new(wide * 0.75f, 1492, wide * 0.66f), 19, chest), (new(wide + 6, 1512, -12), 23, chest),
            (new(wide * 0.66f, 1520, -wide - 2), 26, chest), (new(0, 1516, -wide - 20), 27, chest));
        builder.Ball(paint.Shaded(0.92f), new(0, 1446, -108 - lift), new(84, 86, 38), chest);
    }

    /// <summary>Its lower edge is higher in front, where it would otherwise stand out from the chest.</summary>
    public Sheet Collar(Paint paint, float top, float gap = 0) => builder.Sheet(
        figure.Collar, paint, Edge.Of(0, top - 22, 70, top - 4, 180, top), Edge.Of(0, 1493, 50, 1486, 90, 1470, 180, 1470), 4, gap, 360 - gap,
        hangs: true);

    /// <summary>Shoulder plates, each overlapping the one below.</summary>
    public void Pauldrons(Paint paint, Paint rim, int plates)
    {
        for (var i = 0; i < plates; i++)
        {
            var edge = Edge.Of(0, 1372 - i * 44, 180, 1372 - i * 44);
            var plate = builder.Sheet(figure.Arm, paint, i == 0 ? figure.Arm.Top : edge + 58, edge, 26 - i * 7);
            if (i == 0)
                builder.Hem(plate, rim, 12);
        }
    }
}
