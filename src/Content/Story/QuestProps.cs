/*
 * Builds the props of single quests from simple shapes. A Piece describes a shape once; the two
 * Template methods build theirs up front and return a function that copies it under a new root on
 * each call. Shapes are drawn in millimetres, but At places a finished piece in scene units, as
 * the fire's light shows, which repeats the same 0.85 and 0.25. AddBoot and AddMoss switch
 * outlines off for fine detail and leave them on when they return.
 */
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Encounter;
using static MorvaneWorld.Content.People.Paint;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>Objects that are used by only one quest. Lengths are in millimetres.</summary>
public static class QuestProps
{
    /// <summary>
    /// Binds every vertex fully to bone 0, so the props move as one solid body. This and the fields
    /// below must stay above the properties, because static initialisers run from top to bottom and
    /// the shapes use them.
    /// </summary>
    private static readonly BoneWeight Rigid = BoneWeight.Single(0);
    private static readonly Vector3 Up = Vector3.UnitY;
    private static readonly Paint Leather = Cloth("6A452C"), Dark = Cloth("2E2420"), Rock = Cloth("9A968C"), Moss = Cloth("5E8A3C");

    /// <summary>A pair of boots with an empty scabbard.</summary>
    public static Piece Boots { get; } = Thing(shape =>
    {
        AddBoot(shape, new(85, 0, 0), Rotation.Euler(0, 6, 0), isLeft: false);
        AddBoot(shape, new(-85, 0, 12), Rotation.Euler(0, -4, 0), isLeft: true);
        // Each point gives a centre, a radius and a bone weight, so the scabbard narrows from 36
        // to 8 towards its tip. The next cord is the metal band around its mouth.
        shape.Cord(Cloth("2F7078"), false, (new(250, 30, -330), 36, Rigid), (new(330, 28, 400), 26, Rigid), (new(338, 26, 480), 8, Rigid));
        shape.Cord(Metal("A8823E"), false, (new(246, 30, -370), 42, Rigid), (new(252, 30, -310), 42, Rigid));
    });

    /// <summary>A barrier. The post is at the origin, and the striped pole is aligned with the x axis.</summary>
    public static Piece Barrier { get; } = Thing(shape =>
    {
        shape.Box(Leather, new(0, 600, 0), new(200, 1200, 200), Rigid);
        shape.Box(Rock, new(-420, 1000, 0), new(300, 260, 240), Rigid);
        // Eight stripes of 380 each, from x = -380 to 2660. In C# -1 % 2 is -1 and not 1, but the
        // test against 0 still makes that stripe light, so the colours alternate across the post.
        for (var stripe = -1; stripe < 7; stripe++)
            shape.Turned(Cloth(stripe % 2 == 0 ? "B8403A" : "EEE6D2"), new(stripe * 380, 1000, 0), Vector3.UnitX, Rigid, (0, 0), (58, 0),
                (58, 380), (0, 380));
    });

    public const string BarrierAddress = AssetsPaths.ROOT + "/story/props/barrier.prefab";

    public const string CampfireAddress = AssetsPaths.ROOT + "/story/props/campfire.prefab";

    /// <summary>A prop for the enviro. Its root is moved to the monster's feet, so the barrier is a child object with an offset.</summary>
    public static Template BarrierBehindMonster()
    {
        // Built once, outside the returned function, so each call only copies it.
        var barrier = Barrier.At(-2.1f, 1.5f, turn: 0).Shape();
        return () =>
        {
            var root = new SceneObject("Barrier");
            barrier.Copy(root.Transform);
            return root;
        };
    }

    /// <summary>A burning camp fire beside the character, whose position the root is moved to.</summary>
    public static Template Campfire()
    {
        // Links the effect to the animation: the clip passes this number to PlayEffect, so both
        // uses must stay equal.
        const int burning = 1;
        var logs = Thing(shape =>
        {
            for (var i = 0; i < 9; i++)
            {
                // Nine stones stand 40 degrees apart on a circle of radius 300. Each third one
                // also gets a log, at 0, 120 and 240 degrees, that rises over the middle to the
                // far side, so the three cross at the top.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
                shape.Ball(Rock.Shaded(0.8f + i % 3 * 0.1f), new(sin * 300, 40, cos * 300), new(90, 70, 80), Rigid);
                if (i % 3 == 0)
                    shape.Cord(Leather, false, (new(sin * 240, 40, cos * 240), 42, Rigid), (new(-sin * 60, 190, -cos * 60), 34, Rigid));
            }
        }).At(0.85f, 0.25f, turn: 0).Shape();
        return () =>
        {
            var fire = new SceneObject("Campfire");
            var model = logs.Copy(fire.Transform);
            new SceneObject("Light", fire) { Transform = { LocalPosition = new(0.85f, 0.45f, 0.25f) } }.Add(new FireLight());
            fire.Add(new FxController
            {
                Effects =
                [
                    new(burning, [new(ParticleEffects.Campfire) { Target = model.Transform, Position = new(0, 0.1f, 0) }],
                        [SoundAssets.GetForScene("campfire")], IsPersistent: true),
                ],
            });
            // Nothing else here starts the effect: the clip calls PlayEffect by name shortly after
            // it begins, and the controller sits on the same object as the animator.
            var plan = new AnimatorPlan();
            plan.Layer("Base").State("Burns", new Clip("Burns", 1).Call(0.05f, nameof(FxController.PlayEffect), burning));
            fire.Add(new Animator(plan));
            return fire;
        };
    }

    public static Piece StoneSeat { get; } = Thing(shape =>
    {
        shape.Box(Rock, new(0, 200, 0), new(560, 400, 440), Rigid);
        shape.Ball(Rock.Shaded(0.88f), new(0, 480, -220), new(330, 420, 110), Rigid);
        shape.Ball(Rock.Shaded(1.15f), new(0, 398, 20), new(200, 10, 160), Rigid);
        AddMoss(shape, new(-230, 0, 200), new(220, 110, 150));
        AddMoss(shape, new(150, 800, -170), new(190, 60, 130), Rotation.Euler(34, 0, -24));
        AddMoss(shape, new(-200, 395, -60), new(110, 34, 130));
        // The turn tips the cushion's upward direction almost onto the x axis, so it grows out of
        // the side of the seat, whose face is at x = 280.
        AddMoss(shape, new(272, 250, 100), new(110, 30, 90), Rotation.Euler(0, 0, -84));
    });

    /// <summary>Seven flutes in a row. Older ones are greyer.</summary>
    public static Piece Flutes { get; } = Thing(shape =>
    {
        for (var i = 0; i < 7; i++)
        {
            var foot = new Vector3(i * 125 - 430, 0, i % 2 * 50);
            // The lean alternates in direction and shrinks with i: -0.14 for the first flute, 0.12
            // for the second, 0 for the third and only -0.02 for the last. The newer ones stand
            // straighter.
            var along = Vector3.Normalize(new((i * 5 % 3 - 1) * 0.02f * (7 - i), 1, 0));
            shape.Turned(new(Color.Lerp(Rock.Color, Color.FromHex("D89A54"), i / 6f), SurfaceKind.Cloth), foot, along, Rigid, (22, 0),
                (22, 400 + i * 22), (0, 410 + i * 22));
            for (var hole = 0; hole < 4; hole++)
                shape.Ball(Dark, foot + along * (150 + hole * 55) + new Vector3(0, 0, 18), new(9), Rigid);
        }

        shape.Ball(Cloth("705238"), new(470, 0, 20), new(85, 40, 85), Rigid);
    });

    /// <summary>A flat stone with engraved notes.</summary>
    public static Piece TuneStone { get; } = Thing(shape =>
    {
        shape.Box(Rock, new(0, 60, 0), new(900, 120, 620), Rigid);
        for (var line = -2; line <= 2; line++)
            shape.Box(Dark, new(0, 121, line * 70), new(780, 3, 9), Rigid);
        // One pitch step is 35, half the distance between lines: even pitches sit on a line and
        // odd ones between two. Pitch 2 gives z = -70, the line for -1, and pitch -3 gives 105,
        // between 70 and 140.
        foreach (var (index, pitch) in ((int[])[-3, -1, 2, 4, 1, -2, -4]).Index())
            shape.Ball(Dark, new(320 - index * 100, 121, pitch * -35), new(34, 6, 28), Rigid);
        AddMoss(shape, new(-390, 118, 40), new(110, 36, 260));
    });

    public static Piece Ivy { get; } = Thing(shape =>
    {
        Vector2[] leaf = [new(0, 105), new(22, 48), new(78, 52), new(58, 6), new(84, -48), new(28, -48), new(0, -30), new(-28, -48),
            new(-84, -48), new(-58, 6), new(-78, 52), new(-22, 48)];
        for (var stem = 0; stem < 5; stem++)
            shape.Cord(Leather, false, (default, 12, Rigid), (Angles.Direction(stem * 72 + 10) * 190 + Up * 128, 9, Rigid),
                (Angles.Direction(stem * 72 + 30) * 430 + Up * 110, 4, Rigid));
        for (var i = 0; i < 44; i++)
        {
            // Turning by 137.5 degrees while the distance grows with the root of i spreads the
            // leaves evenly without visible rows. The factors 64 and 45 flatten the circle to an
            // oval, about 420 by 295 at the last leaf.
            var at = Angles.Direction(i * 137.5f) * MathF.Sqrt(i) * new Vector3(64, 0, 45);
            // Height, shade and tilt repeat with different periods, so neighbouring leaves seldom
            // lie in one plane or look alike.
            shape.Plate(Moss.Shaded(0.62f + i % 5 * 0.13f), at + Up * (128 + i * 7 % 5 * 9), 8, leaf, Rigid,
                Rotation.Euler(10 - i % 3 * 9, i * 137.5f, i % 4 * 6 - 9));
        }
    });

    /// <param name="at">The middle of its sole.</param>
    private static void AddBoot(ShapeBuilder shape, Vector3 at, Quaternion turn, bool isLeft)
    {
        // Only the sole differs between left and right; the upper is symmetrical.
        SceneProps.AddSole(shape, Dark, at, 20, isLeft, turn);
        shape.Cord(Leather, false, Joint(0, 64, -84, 50), Joint(0, 68, 0, 50), Joint(0, 56, 60, 46), Joint(0, 46, 100, 36));
        shape.Cord(Leather.Shaded(0.94f), false, Joint(0, 70, -78, 54), Joint(0, 190, -72, 56), Joint(0, 330, -80, 66), Joint(0, 400, -84, 74));
        var axis = Vector3.Transform(Up, turn);
        shape.Turned(Leather.Shaded(1.25f), Place(0, 390, -84), axis, Rigid, (76, 0), (86, 4), (90, 70), (78, 74), (66, 20));
        // A dark disc just below the rim of the cuff, which ends at 74, makes the closed shaft
        // look open.
        shape.Turned(Dark, Place(0, 390, -84), axis, Rigid, (74, 68), (0, 66));
        shape.IsOutlined = false;
        for (var lace = 0; lace < 4; lace++)
            shape.Cord(Cloth("D8C49C"), false, Joint(-30, 120 + lace * 46, -26 - lace * 4, 5), Joint(0, 128 + lace * 46, -8 - lace * 5, 6),
                Joint(30, 120 + lace * 46, -26 - lace * 4, 5));
        // Needed because the caller goes on to draw the other boot or the scabbard with the same
        // builder.
        shape.IsOutlined = true;

        Vector3 Place(float x, float y, float z) => at + Vector3.Transform(new(x, y, z), turn);
        (Vector3 At, float Radius, BoneWeight Weight) Joint(float x, float y, float z, float radius) => (Place(x, y, z), radius, Rigid);
    }

    /// <summary>Adds a cushion of moss: layers with ragged edges, the upper ones smaller and lighter.</summary>
    private static void AddMoss(ShapeBuilder shape, Vector3 at, Vector3 size, Quaternion? turn = null)
    {
        // Must be even: the edge alternates between 0.07 out and 0.07 in, and with an odd number
        // two equal points would meet where the ring closes.
        const int Points = 26;
        var up = Vector3.Transform(Up, turn ?? Quaternion.Identity);
        foreach (var (reach, tone, height) in (ReadOnlySpan<(float, float, float)>)[(1, 0.62f, 0), (0.84f, 0.85f, 0.3f), (0.62f, 1.05f, 0.55f),
            (0.34f, 1.3f, 0.75f)])
        {
            var edge = Enumerable.Range(0, Points).Select(i =>
            {
                var way = Angles.Direction(i * 360f / Points);
                // The tone shifts the wave, so the lobes of the layers do not line up.
                var lobes = 1 + 0.13f * MathF.Sin(i * 1.21f + tone * 9) + (i % 2 == 0 ? 0.07f : -0.07f);
                return new Vector2(way.X * size.X, way.Z * size.Z) * reach * lobes;
            });
            // With a size.Y of 110 the layers start at 0, 33, 60.5 and 82.5 and are 49.5 thick, so
            // they overlap without gaps. Only the lowest one is outlined, which gives the cushion
            // a single contour.
            shape.Plate(Moss.Shaded(tone), at + up * height * size.Y, size.Y * 0.45f, [.. edge], Rigid, turn);
            shape.IsOutlined = false;
        }

        shape.IsOutlined = true;
    }
}
