/*
 * Adds hair, beards and headgear to a ShapeBuilder, as layers over a skull. Most hair styles first
 * lay a dark base coat down to a hairline and then place raised strands over it, while hats and
 * long beards build forms of their own. Angles are in degrees around the head, with 0 at the face
 * and 180 at the back, and heights grow upwards. A head's hair callback calls one or more of the
 * public methods, which combine because they only add shapes.
 */
namespace MorvaneWorld.Content.People;

/// <summary>
/// Generates hair styles, beards and hats on a skull, in head space. The path of a strand is a list of (angle, height, lift).
/// </summary>
/// <param name="skull">The skull without nose and eye sockets.</param>
internal sealed class HairShaper(ShapeBuilder shape, Form skull, Form face, Paint hair)
{
    private static readonly BoneWeight Head = HumanSkeleton.Weight("head");
    private static readonly BoneWeight Chest = HumanSkeleton.Weight("chest");
    /// <summary>
    /// Pairs of angle and height, in order of rising angle: 80 above the forehead, -8 at the
    /// temple, -66 at the nape. Only one half is listed, as the other side has the same heights.
    /// </summary>
    private static readonly Edge Hairline = Edge.Of(0, 80, 35, 74, 56, 46, 72, -8, 82, 6, 100, 10, 122, -38, 180, -66);
    /// <summary>
    /// Starts a little higher at the front than Hairline, for styles that are combed away from the
    /// middle or covered by a scarf.
    /// </summary>
    private static readonly Edge PartedHairline = Edge.Of(0, 84, 25, 70, 52, 38, 74, 2, 100, 8, 122, -38, 180, -66);

    public void Tousled(bool mirrored = false)
    {
        // Negating the angles mirrors the front strands. The strands at the back are already
        // symmetrical about 180 (118 with 242, 149 with 211), so there the sign affects only the
        // tips.
        var s = mirrored ? -1 : 1;
        Cap(Hairline, 11);
        shape.Lock(skull, hair, 46, 10, s * -34, 114, 8, s * -12, 98, 19, s * 6, 68, 16, s * 12, 34, 6);
        shape.Lock(skull, hair, 52, 11, s * -34, 120, 9, s * 6, 110, 22, s * 30, 76, 18, s * 40, 32, 7);
        shape.Lock(skull, hair, 54, 11, s * -40, 126, 9, s * 34, 121, 22, s * 58, 80, 19, s * 67, 22, 8);
        shape.Lock(skull, hair, 56, 10, s * -60, 131, 9, s * 76, 124, 19, s * 88, 80, 18, s * 92, 18, 10);
        shape.Lock(skull, hair, 34, 8, s * -32, 112, 8, s * -30, 92, 16, s * -26, 68, 13, s * -17, 46, 5);
        shape.Lock(skull, hair, 44, 10, s * -34, 116, 8, s * -50, 98, 19, s * -58, 62, 16, s * -60, 22, 6);
        shape.Lock(skull, hair, 54, 10, s * -44, 124, 8, s * -78, 106, 18, s * -88, 66, 17, s * -90, 16, 10);
        // The tips form a curve that is lowest at the nape: 180 ends at -72, and 118 ends at 62 *
        // 0.7 - 72 = -28.6.
        foreach (var angle in (float[])[118, 149, 180, 211, 242])
            shape.Lock(skull, hair, 60, 10, angle, 134, 9, angle, 100, 17, angle + 4, 30, 15, angle + s * 6,
                MathF.Abs(angle - 180) * 0.7f - 72, 9);
        shape.Locks(skull, hair, 20, 5, 72, 40, 8, 74, 5, 7, 73, -34, 2);
        shape.Lock(skull, hair, 34, 6, s * -50, 128, 10, s * 20, 133, 25, s * 70, 118, 36);
    }

    public void Swept(string temples)
    {
        Cap(Edge.Of(0, 78, 30, 84, 50, 66, 60, 36, 72, -14, 82, 6, 100, 10, 122, -38, 180, -66), 9);
        // The angle changes from 0 to 180 between heights 112 and 130, so this strand runs
        // straight over the crown from forehead to nape.
        shape.Lock(skull, hair, 58, 8, 0, 76, 2, 0, 112, 16, 180, 130, 16, 180, 60, 12, 180, -60, 8);
        shape.Locks(skull, hair, 56, 8, 20, 80, 2, 30, 110, 16, 130, 120, 14, 160, 50, 12, 164, -62, 8);
        shape.Locks(skull, hair, 46, 9, 44, 72, 2, 66, 94, 14, 120, 88, 13, 142, 30, 12, 148, -54, 8);
        shape.Locks(skull, Dyed(temples), 36, 4, 58, 42, 3, 82, 52, 9, 112, 40, 10, 132, 0, 10);
        shape.Locks(skull, Dyed(temples), 24, 3, 68, 8, 3, 84, 24, 8, 106, 18, 9, 122, -20, 9);
    }

    /// <summary>Combed up and to one side, away from the forehead.</summary>
    public void Windswept()
    {
        Cap(Hairline, 10);
        // All five strands move 36 degrees the same way, which gives the sideways sweep. The one
        // at -50 starts at height 57 and ends at -14 with a lift of 28, so the outer strands stand
        // up less than the middle ones.
        foreach (var angle in (float[])[-50, -28, -6, 16, 38])
            shape.Lock(skull, hair, 48, 11, angle, 72 - MathF.Abs(angle) * 0.3f, 2, angle + 8, 98, 19, angle + 36, 116,
                38 - MathF.Abs(angle) * 0.2f);
        // The tips are drawn a fifth of the way to the nape: the strand at 88 ends at 106.4 and
        // height 11.6.
        foreach (var angle in (float[])[88, 120, 150, 180, 210, 240, 272])
            shape.Lock(skull, hair, 58, 9, angle, 132, 9, angle, 96, 15, angle, 50, 14, float.Lerp(angle, 180, 0.2f),
                MathF.Abs(angle - 180) * 0.8f - 62, 15);
        shape.Lock(skull, hair, 22, 6, -20, 88, 8, -30, 70, 14, -24, 44, 6);
        shape.Locks(skull, hair, 22, 5, 72, 40, 8, 74, 5, 7, 72, -44, 2);
    }

    public void Cropped()
    {
        Cap(Edge.Of(0, 74, 38, 76, 54, 56, 72, -20, 82, 6, 100, 10, 122, -34, 180, -58), 6);
        foreach (var angle in (float[])[-38, -19, 0, 19, 38])
        {
            shape.Lock(skull, hair, 36, 7, angle * 1.6f, 126, 5, angle * 1.1f, 104, 11, angle + 4, 66 + MathF.Abs(angle) * 0.1f, 6);
            // Runs from the back over the top to the front. For 38 the angles are 104, 81.2 and
            // 64.6, and for 0 the strand follows the centre line.
            shape.Lock(skull, hair, 46, 6, 180 - angle * 2, 96, 3, 180 - angle * 2.6f, 126, 8, angle * 1.7f, 116, 10);
        }
    }

    public void Topknot()
    {
        // Used in place of Cap: the lift of 2 lies almost on the skull, and the colour is moved 35
        // percent from the hair's, so the sides look shaved beside the strands that rise to the
        // knot.
        shape.Add(
            new(skull, hair with { Color = Color.Lerp(hair.Color, Color.FromHex("8E5E40"), 0.35f) }, skull.Top, Hairline,
                2)
            { IsSoft = true });
        shape.Lock(skull, hair, 44, 11, 0, 76, 2, 0, 112, 9, 0, 134, 8, 180, 118, 4);
        shape.Locks(skull, hair, 42, 10, 24, 76, 2, 36, 108, 7, 90, 128, 7, 170, 118, 4);
        shape.Ball(hair, new(0, 160, -48), new(36, 33, 38), Head);
        shape.Turned(Paint.Cloth("3C86B0"), new(0, 124, -36), Vector3.Normalize(new(0, 1, -0.3f)), Head, (30, 0), (28, 8), (29, 17));
        Earrings(Garments.Brass);
    }

    public void Bun(string streak)
    {
        // The hair is gathered at 84, close to the ball that forms the bun. Both numbers must move
        // together, or the strands would miss it.
        DrawnBack(toY: 84);
        shape.Lock(skull, Dyed(streak), 20, 3, 3, 102, 10, 26, 80, 17, 56, 46, 17, 96, 34, 16, 135, 52, 13);
        shape.Ball(hair, new(0, 132, -74), new(50, 42, 46), Head, Rotation.Euler(-40, 0, 0));
        shape.Cord(Garments.Silver, false, (new(-66, 138, -70), 2, Head), (new(76, 164, -66), 4.5f, Head));
    }

    public void Ponytail()
    {
        DrawnBack(toY: 70);
        shape.Lock(skull, hair, 34, 7, -6, 100, 12, 14, 76, 18, 40, 46, 13, 58, -8, 7);
        shape.Ball(Paint.Cloth("B5402C"), new(0, 92, -104), new(25, 25, 16), Head);
        // The tail begins at the centre of the tie and swells from 17 to 33 before it narrows to
        // 4, so its start is hidden in the tie.
        shape.Cord(hair, false, (new(0, 94, -104), 17, Head), (new(0, 108, -142), 29, Head), (new(-6, 50, -170), 33, Head),
            (new(-14, -24, -156), 22, Head), (new(-20, -76, -150), 4, Head));
    }

    public void Parted()
    {
        // With a height of -30 the strands meet low at the nape, and nothing is added to tie them.
        DrawnBack(toY: -30);
        shape.Lock(skull, hair, 24, 6, 4, 96, 12, 34, 66, 17, 56, 14, 11, 62, -66, 10);
    }

    /// <summary>Over the left shoulder. Does not collide with collars or with the sword on the right.</summary>
    public void Braid()
    {
        Vector3[] path = [new(-40, -34, -66), new(-86, -80, -14), new(-102, -122, 52), new(-100, -186, 116), new(-92, -270, 148)];
        const int lobes = 12;
        for (var i = 0; i < lobes; i++)
        {
            var t = i / (lobes - 1f);
            // The direction of the path, from two points close to either side of t. At the ends
            // this samples slightly outside 0 to 1, at -0.02 and 1.02.
            var along = Spline.Through(path, t + 0.02f) - Spline.Through(path, t - 0.02f);
            // i % 2 * 2 - 1 alternates between -1 and 1, so the lobes lean 26 degrees to one side
            // and then the other, which makes them look plaited. The same sign shifts them
            // sideways by 6.
            var turn = Rotation.Look(along, Vector3.UnitX) * Rotation.Euler(90 + (i % 2 * 2 - 1) * 26, 0, 0);
            var size = float.Lerp(1.15f, 0.75f, t);
            var at = Spline.Through(path, t) + new Vector3((i % 2 * 2 - 1) * 6, 0, 0);
            // The weight passes from head to chest between 0.05 and 0.55 of the length, so the
            // braid bends when the head turns while its lower part stays on the body. The tie and
            // the tail below are bound to the chest to match.
            shape.Ball(hair.Shaded(i % 2 == 0 ? 1 : 0.92f), at, new Vector3(19, 31, 18) * size,
                HumanSkeleton.Mix(Head, Chest, Smooth.Part(0.05f, 0.55f, t)), turn);
        }

        shape.Ball(Paint.Cloth("3C6A9C"), new(-91, -290, 151), new(14, 8, 14), Chest);
        shape.Cord(hair, false, (new(-91, -292, 151), 8, Chest), (new(-90, -312, 153), 14, Chest), (new(-87, -345, 152), 2, Chest));
    }

    public void Bob() => Falling(end: -98, flare: 0, hasFringe: true);

    public void Long() => Falling(end: -138, flare: 20, hasFringe: false);

    public void Curls()
    {
        Cap(Hairline, 14);
        const int count = 56;
        // Heights fall from about 134 to -58 while the angle keeps growing, up to 55 * 137.5 =
        // 7562.5, and is passed on without being reduced to one turn.
        for (var i = 0; i < count; i++)
        {
            // The golden angle distributes them evenly.
            float angle = i * 137.5f, y = 135 - 195 * MathF.Pow((i + 0.5f) / count, 1.15f);
            // Keeps curls off the face and neck, so fewer than 56 are made. The last one lies at
            // 2.5 degrees after 21 full turns and height -58, far below the hairline of about 80
            // there, and is left out.
            if (y > Hairline.At(angle) + 22)
                shape.Ball(hair.Shaded(1 + i % 3 * 0.1f), skull.At(angle, y).Lifted(17 + i % 4 * 3), new(29 + i % 3 * 3), Head);
        }

        shape.Strap(skull, Paint.Cloth("E0AC34"), 18, -84, 14, 8, -52, 56, 9, 0, 80, 9, 52, 56, 9, 84, 14, 8);
        Earrings(Garments.Brass);
    }

    /// <summary>Hair around a bald top.</summary>
    public void Fringe()
    {
        // The band covers 66 to 294 degrees, which leaves the face free, and stops at height 70,
        // which leaves the crown bare.
        shape.Add(new(skull, hair, 70, Edge.Of(66, 0, 82, 6, 100, 10, 122, -38, 180, -62), 9) { From = 66, To = 294, IsSoft = true });
        shape.Locks(skull, hair, 36, 10, 64, 56, 3, 82, 42, 14, 100, 24, 26);
        shape.Locks(skull, hair, 40, 10, 96, 60, 4, 114, 24, 14, 124, -26, 22);
        shape.Locks(skull, hair, 46, 10, 140, 60, 4, 150, 10, 12, 156, -60, 14);
    }

    /// <summary>Hair that starts below the brim of a hat.</summary>
    public void UnderHat()
    {
        Cap(Hairline, 6);
        // The lift grows from 4 under the hat to 32 at the tips, so the hair lies flat inside the
        // crown and spreads out below the brim. Strands in front of the ear are narrower.
        foreach (var angle in (float[])[70, 104, 134, 164])
            shape.Locks(skull, hair, angle < 90 ? 30 : 52, 9, angle - 6, 74, 4, angle, 20, 13, angle + 4, -30, 16, angle + 2, -66, 32);
        shape.Lock(skull, hair, 36, 7, -24, 84, 3, 0, 62, 9, 26, 42, 5);
        shape.Lock(skull, hair, 32, 7, 14, 84, 3, 40, 60, 10, 58, 26, 6);
        shape.Lock(skull, hair, 32, 7, -24, 84, 3, -44, 60, 9, -58, 28, 6);
    }

    public void ShortBeard(string color)
    {
        var top = Edge.Of(0, -90, 16, -88, 30, -66, 52, -52, 72, -12, 84, -24);
        shape.Add(new(skull, Dyed(color), top, skull.Bottom, 8) { From = -84, To = 84, IsSoft = true });
        // The upper lip is laid on the face, not the skull, because the skull has no nose for the
        // strands to follow.
        shape.Locks(face, Dyed(color), 15, 5, 0.5f, -56, 2, 12, -60, 4, 22, -70, 4, 28, -90, 6);
    }

    public void LongBeard()
    {
        // The rings shrink to a point at -240 and move forward from 14 to 146, which carries the
        // beard clear of the chest. Rebind lets the upper part follow the jaw in speech, and from
        // -130 down it blends in the chest, up to 60 percent at the tip, so the beard doesn't
        // swing fully with the head.
        var form = new Form(
            new(0, 88, 92, 60, "head", 14), new(-40, 88, 93, 60, "head", 20), new(-80, 86, 86, 50, "head", 30),
            new(-130, 70, 66, 44, "head", 66), new(-190, 42, 38, 26, "head", 114), new(-240, 0, 0, 0, "head", 146))
        {
            Rebind = (point, own) => HumanSkeleton.Mix(HeadShaper.FollowJaw(point, own), Chest, 0.6f * Smooth.Part(-130, -240, point.Y)),
        };
        shape.Add(new(form, hair.Shaded(0.9f), Edge.Of(0, -94, 15, -90, 28, -64, 52, -48, 72, -4, 86, -24, 110, -80, 180, -120), -240, 3));
        shape.Lock(form, hair, 44, 11, 0, -93, 3, 0, -140, 9, 0, -195, 8, 0, -238, 5);
        shape.Locks(form, hair, 40, 10, 27, -76, 3, 28, -130, 8, 30, -185, 7, 30, -228, 4);
        shape.Locks(form, hair, 40, 10, 52, -50, 3, 54, -105, 8, 58, -160, 7, 60, -208, 4);
        shape.Locks(form, hair, 32, 9, 74, -6, 3, 76, -60, 8, 82, -120, 7, 86, -172, 4);
        shape.Locks(face, hair, 21, 9, 0.5f, -54, 4, 14, -60, 9, 30, -66, 13, 44, -52, 18);
    }

    /// <summary>
    /// Droop is subtracted from the height of the tips, so a negative value turns them up.
    /// </summary>
    public void Moustache(float droop, float width = 17) =>
        shape.Locks(face, hair.Shaded(0.86f), width, 6, 0.5f, -56, 2, 11, -59, 4, 21, -66, 4, 28, -72 - droop, 4);

    public void Earrings(Paint paint) => shape.Ball(paint, new(90, -52, 10), new(5, 11, 5), Head, isPaired: true);

    public void RoundCap(Paint felt, Paint band)
    {
        var form = new Form(new(50, 92, 102, 110, "head", 11), new(88, 90, 100, 106, "head", 9), new(134, 102, 110, 110, "head", 6, -5),
            new(160, 0, 0, 0, "head", 2, -10))
        {
            Folds = [new(7, 1.2f, 130, 26)],
        };
        // The band is hemmed onto the sheet that was just made, so it follows the same slanted
        // edge: 74 at the front and 52 at the back.
        shape.Hem(shape.Sheet(form, felt, form.Top, Edge.Of(0, 74, 180, 52), 3), band, 20);
    }

    public void FeatheredHat(Paint felt, Paint band, Paint feather)
    {
        var crown = new Form(new(66, 106, 118, 122, "head", 8), new(120, 90, 100, 104, "head", 2), new(180, 48, 52, 54, "head", -22),
            new(222, 0, 0, 0, "head", -62));
        shape.Hem(shape.Sheet(crown, felt, crown.Top, 72, 3), band, 26);
        // The rings fall from 80 to 62 as they widen, so the brim slopes down. The sheet below
        // uses the same two heights, and a change to one needs the other.
        var brim = new Form(new(80, 102, 114, 118, "head", 8), new(68, 132, 160, 140, "head", 8),
            new(62, 146, 190, 150, "head", 8))
        { Squareness = 1.9f };
        shape.Sheet(brim, felt.Shaded(0.9f), 80, 62, 2, hangs: true);
        shape.Cord(feather, false, (new(104, 92, 30), 4, Head), (new(122, 160, -6), 17, Head), (new(136, 226, -60), 19, Head),
            (new(160, 250, -130), 3, Head));
    }

    public void Headscarf(Paint cloth, Paint band)
    {
        Cap(PartedHairline, 8);
        shape.Locks(skull, hair, 32, 7, 1, 92, 6, 28, 72, 11, 56, 38, 10, 78, 4, 7);
        // The line where the band lies. It starts at 96 in front, above the parted hairline at 84,
        // so some hair shows at the forehead.
        var edge = Edge.Of(0, 96, 40, 84, 75, 30, 100, 12, 130, -30, 180, -52);
        // The cloth ends behind the band, and would otherwise be visible below it.
        shape.Hem(shape.Sheet(skull, cloth, skull.Top, edge + 7, 21) with { Bottom = edge }, band, 11);
        shape.Ball(cloth, new(0, 10, -112), new(58, 56, 46), Head);
        shape.Cord(cloth, true, (new(4, 140, 48), 10, Head), (new(30, 162, 52), 17, Head), (new(60, 176, 48), 3, Head));
    }

    /// <summary>
    /// A darker coat under the strands, so that gaps between them look like shaded hair and not
    /// like skin.
    /// </summary>
    private void Cap(Edge hairline, float lift) => shape.Add(new(skull, hair.Shaded(0.88f), skull.Top, hairline, lift) { IsSoft = true });

    /// <summary>Hair with a centre parting, combed over the ears and tied at the back at this height.</summary>
    private void DrawnBack(float toY)
    {
        Cap(PartedHairline, 10);
        // Three layers, each starting higher than the last, converge near 180 degrees. The upper
        // two bend towards the tie on the way: at toY 84 the top layer passes 50 + 33.6 = 83.6,
        // and at -30 it passes 38.
        shape.Locks(skull, hair, 44, 6, 2, 104, 7, 26, 76, 11, 58, 36, 11, 100, 22, 10, 170, toY - 14, 8);
        shape.Locks(skull, hair, 54, 5, 4, 122, 8, 48, 98, 11, 82, 62, 11, 128, 30 + toY * 0.3f, 10, 174, toY, 8);
        shape.Locks(skull, hair, 56, 5, 8, 134, 8, 84, 118, 11, 126, 92, 11, 160, 50 + toY * 0.4f, 10, 178, toY, 8);
    }

    /// <summary>Loose hair. It ends above the shoulders and does not collide with collars.</summary>
    private void Falling(float end, float flare, bool hasFringe)
    {
        // The strands lie on this wider form instead of the skull, so they can hang free below the
        // head. Flare widens mainly the lowest ring.
        var form = new Form(
            new(136, 0, 0, 0, "head", 4), new(85, 77, 87, 95, "head", 8), new(40, 91, 99, 108, "head", 12),
            new(-30, 98 + flare * 0.3f, 92, 108, "head", 12), new(end, 94 + flare, 84, 100 + flare, "head", 8));
        Cap(PartedHairline, 9);
        // The dark inner layer ends 22 above the tips, at -76 for Bob and -116 for Long, so its
        // straight edge stays hidden behind the strands. It leaves out the face, from 294 round to
        // 66.
        shape.Sheet(form, hair.Shaded(0.72f), 60, end + 22, 3, 66, 294, hangs: true);
        foreach (var angle in (float[])[84, 110, 138, 166])
            shape.Locks(form, hair, 60, 10, angle * 0.8f, 134, 8, angle, 92, 14, angle + 3, 10, 11, angle - 3, end * 0.55f, 10, angle + 4,
                end, 5 + flare * 0.4f);
        shape.Locks(form, hair, 46, 9, 2, 116, 9, 36, 94, 16, 60, 36, 13, 66, end * 0.45f, 9, 58, end, 2);
        // Without a fringe, two strands part near the middle and sweep to the temples. Otherwise
        // five strands fall over the forehead to height 33.
        if (!hasFringe)
        {
            shape.Lock(form, hair, 40, 8, -14, 104, 10, 10, 82, 16, 38, 50, 12, 56, 4, 8);
            shape.Lock(form, hair, 30, 7, -14, 104, 10, -30, 78, 15, -48, 44, 11, -58, 4, 8);
            return;
        }

        foreach (var angle in (float[])[-38, -19, 0, 19, 38])
            shape.Lock(form, hair, 42, 7, angle * 0.5f, 124, 9, angle * 0.9f, 96, 15, angle, 66, 12, angle * 1.08f + 3, 33, 5);
    }

    /// <summary>
    /// Copies the paint with another colour, so its other properties match the hair and the shared
    /// paint stays unchanged.
    /// </summary>
    private Paint Dyed(string color) => hair with { Color = Color.FromHex(color) };
}
