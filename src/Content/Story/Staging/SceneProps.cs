/*
 * Models rigid props from simple solids: boxes, balls, cords, flat plates and profiles turned
 * around an axis. Each property holds a Piece whose shape callback runs only when its model is
 * prepared, so reading the property generates no mesh. Scenes can share the same instance, because
 * placing or tilting a Piece returns a copy. Trail repeats one print along a track, and Flat, Rod,
 * AddWheel and AddSole add the forms that several props need. Callbacks work in millimetres with y
 * upwards and the ground at 0, whereas Piece.At takes metres.
 */
using MorvaneWorld.Content.People;
using static MorvaneWorld.Content.People.Paint;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>Objects for comics and investigations. Tracks are aligned with the z axis.</summary>
public static class SceneProps
{
    private static readonly BoneWeight Rigid = BoneWeight.Single(0);
    private static readonly Vector3 Up = Vector3.UnitY;
    private static readonly Paint Wood = Cloth("9A6C42"), DarkWood = Cloth("6A482E"), Iron = Metal("666264");
    private static readonly Paint Mud = Cloth("3E2E24"), Paper = Cloth("F0E6CC"), Rock = Cloth("928E86");

    /// <summary>The sole and heel of a right boot, in x and z.</summary>
    private static readonly Vector2[]
        Sole = [new(-14, 160), new(12, 153), new(34, 128), new(47, 90), new(48, 50), new(40, 8), new(31, -36), new(0, -40), new(-27, -36),
            new(-31, 4), new(-39, 46), new(-46, 90), new(-43, 130), new(-31, 152)],
        Heel = [new(0, -64), new(34, -64), new(39, -96), new(33, -128), new(0, -146), new(-33, -128), new(-39, -96), new(-34, -64)];

    public static Piece Pawprints { get; } = Trail((shape, at) =>
    {
        // The toes sit on a circle of 104 around the pad but turn by only 0.6 of their angle, so
        // the outermost, at 48 degrees, turns by 28.8.
        Flat(shape, Mud, at, 62, 54);
        foreach (var toe in (float[])[-48, -16, 16, 48])
            Flat(shape, Mud, at + Angles.Direction(toe) * 104, 19, 32, toe * 0.6f);
    });

    public static Piece Bootprints { get; } = Trail((shape, at) =>
    {
        // The side of the track decides the foot: x = -110 gives a left sole turned by -9 degrees,
        // x = 110 a right one turned by 9.
        AddSole(shape, Mud, at, 12, isLeft: at.X < 0, turn: Rotation.Euler(0, MathF.Sign(at.X) * 9, 0));
        // Ridges that the profile has left.
        shape.IsOutlined = false;
        // Each ridge moves 34 forwards and 5 sideways, which roughly follows the 9-degree turn of
        // the sole. Change both together.
        for (var ridge = 0; ridge < 5; ridge++)
            Flat(shape, Cloth("7A5840"), at + new Vector3(MathF.Sign(at.X) * ridge * 5, 8, ridge * 34 - 12), 24 + ridge * 2, 6, MathF.Sign(at.X) * 9);
        // All four steps share one builder, so without this the next soles would lose their
        // outline.
        shape.IsOutlined = true;
    });

    /// <summary>A torn sack with grain beside it.</summary>
    public static Piece Sack { get; } = Thing(shape =>
    {
        // The sack leans about 14 degrees towards positive x. Its foot starts 20 below the ground
        // to hide part of the side that this lifts.
        var axis = Vector3.Normalize(new(0.25f, 1, 0));
        var foot = new Vector3(0, -20, 0);
        // Profile pairs are the distance from the axis and the height along it. The last point, at
        // 570, lies below the rim at 600, which hollows the mouth.
        shape.Turned(Cloth("C0A070"), foot, axis, Rigid, (0, 0), (190, 20), (240, 150), (215, 330), (130, 450), (52, 510), (95, 600), (0, 570));
        // The tie has a radius of 68 where the neck has 52, so it stands out.
        shape.Turned(DarkWood, foot, axis, Rigid, (50, 490), (68, 500), (68, 520), (50, 530));
        shape.Ball(Mud, new(20, 130, 212), new(70, 85, 34), Rigid);
        shape.Turned(Cloth("ECCC70"), new(20, 0, 290), Up, Rigid, (0, 0), (190, 0), (95, 45), (0, 115));
    });

    public static Piece Crate { get; } = Thing(shape =>
    {
        // A dark core. The planks are 126 high but 140 apart, so it shows through gaps of 14.
        shape.Box(Mud, new(0, 215, 0), new(600, 410, 420), Rigid);
        for (var row = 0; row < 3; row++)
            shape.Box(Wood.Shaded(1 - row % 2 * 0.12f), new(0, 70 + row * 140, 0), new(630, 126, 450), Rigid);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-300, -210), (300, -210), (-300, 210), (300, 210)])
            shape.Box(DarkWood, new(x, 215, z), new(64, 430, 64), Rigid);
        shape.Box(Mud, new(0, 415, 0), new(540, 4, 360), Rigid);
    });

    /// <summary>The lid of the crate. Its height must be 0.43.</summary>
    public static Piece Lid { get; } = Thing(shape =>
    {
        // Planks 150 deep lie 160 apart, which leaves gaps of 10. Their shades are 0.93, 1 and
        // 1.07.
        for (var plank = -1; plank <= 1; plank++)
            shape.Box(Wood.Shaded(1 + plank * 0.07f), new(0, 16, plank * 160), new(670, 30, 150), Rigid);
        foreach (var x in (float[])[-220, 220])
            shape.Box(Iron, new(x, 34, 0), new(50, 8, 480), Rigid);
    });

    /// <summary>A wheel that lies on the ground. Tilt it by 90 degrees to make it stand.</summary>
    public static Piece Wheel { get; } = Thing(shape => AddWheel(shape, new(0, 35, 0), Up));

    /// <summary>A handcart without its right wheel. Tilt it sideways by -16 degrees.</summary>
    public static Piece Cart { get; } = Thing(shape =>
    {
        shape.Box(DarkWood, new(0, 380, 0), new(760, 40, 1150), Rigid);
        // The sign serves both directions: it picks the left or right boards, shaft and uprights,
        // and in the third box the front or back board through z.
        foreach (var side in (float[])[-1, 1])
        {
            shape.Box(Wood, new(side * 380, 480, 0), new(30, 120, 1200), Rigid);
            shape.Box(Wood.Shaded(0.9f), new(side * 380, 630, 0), new(30, 120, 1200), Rigid);
            shape.Box(Wood, new(0, 540, side * 570), new(740, 270, 30), Rigid);
            Rod(shape, DarkWood, new(side * 300, 350, 300), new(side * 260, 90, 1500), 26);
            foreach (var z in (float[])[-560, 0, 560])
                shape.Box(DarkWood, new(side * 405, 540, z), new(40, 390, 56), Rigid);
        }

        // The axle spans both sides, but only its left end gets a wheel, so the right end stays
        // bare.
        Rod(shape, Iron, new(-520, 320, -100), new(560, 320, -100), 22);
        AddWheel(shape, new(-480, 320, -100), Vector3.UnitX);
    });

    public static Piece Hat { get; } = Thing(shape =>
    {
        shape.Turned(Cloth("4C4450"), default, Up, Rigid, (0, 6), (215, 14), (220, 30), (118, 26), (104, 220), (0, 226));
        // The band is about 4 wider than the crown, which narrows from 118 to 104, so it stays
        // visible.
        shape.Turned(Cloth("B8403A"), default, Up, Rigid, (112, 26), (122, 30), (118, 76), (108, 80));
    });

    public static Piece Letter { get; } = Thing(shape =>
    {
        shape.Box(Paper, new(0, 10, 0), new(240, 8, 320), Rigid);
        // Odd lines are 30 shorter and shifted by 14, so they begin further in and end almost
        // level with the even ones, at 84 instead of 85.
        for (var line = 0; line < 5; line++)
            shape.Box(Mud, new(line % 2 * 14, 15, -110 + line * 38), new(170 - line % 2 * 30, 2, 7), Rigid);
        Flat(shape, Cloth("B02C28"), new(-50, 16, 110), 28, 28);
    });

    public static Piece Lantern { get; } = Thing(shape =>
    {
        shape.Turned(Iron, default, Up, Rigid, (0, 0), (92, 0), (84, 34), (0, 34));
        shape.Turned(new(Color.FromHex("FFD27A"), SurfaceKind.Glow), default, Up, Rigid, (68, 34), (80, 120), (70, 210));
        shape.Turned(Iron, default, Up, Rigid, (0, 208), (98, 208), (98, 222), (32, 275), (0, 296));
        // Five bars, 72 degrees apart, run from 30 to 212, so their ends sink into the base and
        // the hood.
        for (var bar = 0; bar < 5; bar++)
            Rod(shape, Iron, Angles.Direction(bar * 72) * 80 + Up * 30, Angles.Direction(bar * 72) * 84 + Up * 212, 7);
        shape.Cord(Iron, false, (new(-60, 250, 0), 6, Rigid), (new(-60, 350, 0), 6, Rigid), (new(60, 350, 0), 6, Rigid), (new(60, 250, 0), 6, Rigid));
    });

    /// <summary>A post with claw marks and a tuft of fur on its front.</summary>
    public static Piece ClawedPost { get; } = Thing(shape =>
    {
        shape.Turned(DarkWood, default, Up, Rigid, (0, 0), (150, 0), (122, 140), (112, 960), (90, 1000), (0, 1010));
        // Each pass adds one scar, 85 below the last and thickest in the middle, and one tuft
        // strand. The strands share a root and spread to tips at x = 70, 104 and 138.
        for (var claw = 0; claw < 3; claw++)
        {
            var y = 800 - claw * 85;
            shape.Cord(Cloth("F0D8A0"), false, (new(-84, y, 78), 4, Rigid), (new(0, y - 70, 112), 15, Rigid), (new(84, y - 150, 82), 4, Rigid));
            shape.Cord(Rock, false, (new(40, 400, 100), 18, Rigid), (new(70 + claw * 34, 370 - claw * claw * 22, 190), 3, Rigid));
        }
    });

    /// <summary>A hole surrounded by earth.</summary>
    public static Piece Burrow { get; } = Thing(shape =>
    {
        Flat(shape, Cloth("140E0C"), default, 330, 330);
        for (var clod = 0; clod < 15; clod++)
        {
            // Gives sizes from 70 to 118 that look irregular but are the same each time: 70, 107,
            // 94, 81 and so on. At 390 from the centre, even the smallest clod overlaps the hole's
            // edge at 330.
            var size = 70 + clod * 37 % 50;
            shape.Ball(
                Cloth("705238").Shaded(0.85f + clod % 3 * 0.1f), Angles.Direction(clod * 24) * 390, new(size * 1.3f, size, size * 1.3f), Rigid);
        }
    });

    /// <summary>Adds the sole and heel of a boot, which points along z.</summary>
    internal static void AddSole(ShapeBuilder shape, Paint paint, Vector3 at, float thickness, bool isLeft, Quaternion turn)
    {
        // The outlines are of a right boot. Negating x mirrors them but also reverses their
        // winding, so the points are reversed to keep the direction.
        foreach (var part in (Vector2[][])[Sole, Heel])
            shape.Plate(paint, at, thickness, isLeft ? [.. part.Reverse().Select(point => point with { X = -point.X })] : part, Rigid, turn);
    }

    private static Piece Trail(Action<ShapeBuilder, Vector3> print) => Thing(shape =>
    {
        // Steps alternate between x = -110 and 110, at z = -500, -170, 160 and 490.
        for (var step = 0; step < 4; step++)
            print(shape, new(step % 2 * 220 - 110, 0, step * 330 - 500));
    });

    /// <summary>
    /// The ball is only 7 high to each side of a centre raised by 5, so it reaches from 2 below the
    /// given position to 12 above.
    /// </summary>
    private static void Flat(ShapeBuilder shape, Paint paint, Vector3 at, float halfWidth, float halfLength, float turn = 0) =>
        shape.Ball(paint, at + Up * 5, new(halfWidth, 7, halfLength), Rigid, Rotation.Euler(0, turn, 0));

    private static void Rod(ShapeBuilder shape, Paint paint, Vector3 from, Vector3 to, float radius) =>
        shape.Cord(paint, false, (from, radius, Rigid), (to, radius, Rigid));

    /// <summary>
    /// The axis must have length 1 and be perpendicular to z, because the spokes start as the z
    /// direction and turn around it in steps of 45 degrees.
    /// </summary>
    private static void AddWheel(ShapeBuilder shape, Vector3 hub, Vector3 axis)
    {
        // The first point is repeated at the end to close the ring, whose inner face is visible
        // between the spokes.
        shape.Turned(Wood, hub, axis, Rigid, (295, -28), (350, -28), (350, 28), (295, 28), (295, -28));
        shape.Turned(Iron, hub, axis, Rigid, (348, -32), (364, -32), (364, 32), (348, 32));
        shape.Turned(DarkWood, hub, axis, Rigid, (0, -50), (62, -50), (62, 62), (0, 62));
        // Spokes are 305 long and the rim begins at 295, so their ends are buried in the wood.
        for (var spoke = 0; spoke < 8; spoke++)
            Rod(shape, Wood, hub, hub + Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromAxisAngle(axis, spoke * MathF.Tau / 8)) * 305, 17);
    }
}
