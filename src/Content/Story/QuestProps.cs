using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Encounter;
using MorvaneWorld.Platform;
using static MorvaneWorld.Content.People.Paint;
using static MorvaneWorld.Content.Story.Pieces;

namespace MorvaneWorld.Content.Story;

/// <summary>Objects that are used by only one quest. Lengths are in millimetres.</summary>
public static class QuestProps
{
    private static readonly BoneWeight Rigid = BoneWeight.Single(0);
    private static readonly Vector3 Up = Vector3.UnitY;
    private static readonly Paint Leather = Cloth("6A452C"), Dark = Cloth("2E2420"), Rock = Cloth("9A968C"), Moss = Cloth("5E8A3C");

    /// <summary>A pair of boots with an empty scabbard.</summary>
    public static Piece Boots { get; } = Thing(shape =>
    {
        foreach (var x in (float[])[-85, 85])
        {
            shape.Turned(Leather, new(x, 0, 0), Up, Rigid, (0, 0), (62, 0), (56, 140), (70, 360), (84, 370), (88, 450), (70, 450));
            shape.Turned(Dark, new(x, 0, 0), Up, Rigid, (72, 440), (0, 430));
            shape.Ball(Leather, new(x, 48, 95), new(60, 52, 135), Rigid);
        }

        shape.Cord(Cloth("2F7078"), false, (new(250, 30, -330), 36, Rigid), (new(330, 28, 400), 26, Rigid), (new(338, 26, 480), 8, Rigid));
        shape.Cord(Metal("A8823E"), false, (new(246, 30, -370), 42, Rigid), (new(252, 30, -310), 42, Rigid));
    });

    /// <summary>A barrier. The post is at the origin, and the striped pole is aligned with the x axis.</summary>
    public static Piece Barrier { get; } = Thing(shape =>
    {
        shape.Box(Leather, new(0, 600, 0), new(200, 1200, 200), Rigid);
        shape.Box(Rock, new(-420, 1000, 0), new(300, 260, 240), Rigid);
        for (var stripe = -1; stripe < 7; stripe++)
            shape.Turned(Cloth(stripe % 2 == 0 ? "B8403A" : "EEE6D2"), new(stripe * 380, 1000, 0), Vector3.UnitX, Rigid, (0, 0), (58, 0),
                (58, 380), (0, 380));
    });

    public const string BarrierAddress = AssetsPaths.ROOT + "/story/props/barrier.prefab";

    public const string CampfireAddress = AssetsPaths.ROOT + "/story/props/campfire.prefab";

    /// <summary>A prop for the enviro. Its root is moved to the monster's feet, so the barrier is a child object with an offset.</summary>
    public static Template BarrierBehindMonster()
    {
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
        const int burning = 1;
        var logs = Thing(shape =>
        {
            for (var i = 0; i < 9; i++)
            {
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
            fire.Add(new FxController
            {
                Effects =
                [
                    new(burning, [new(ParticleEffects.Campfire) { Target = model.Transform, Position = new(0, 0.1f, 0) }],
                        [SoundAssets.Get("campfire")], IsPersistent: true),
                ],
            });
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
        shape.Ball(Moss, new(-240, 90, 160), new(130, 110, 110), Rigid);
        shape.Ball(Moss, new(150, 820, -210), new(130, 60, 90), Rigid);
    });

    /// <summary>Seven flutes in a row. Older ones are greyer.</summary>
    public static Piece Flutes { get; } = Thing(shape =>
    {
        for (var i = 0; i < 7; i++)
        {
            var foot = new Vector3(i * 125 - 430, 0, i % 2 * 50);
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
        foreach (var (index, pitch) in ((int[])[-3, -1, 2, 4, 1, -2, -4]).Index())
            shape.Ball(Dark, new(320 - index * 100, 121, pitch * -35), new(34, 6, 28), Rigid);
        shape.Ball(Moss, new(-410, 100, 40), new(100, 50, 260), Rigid);
    });

    public static Piece Ivy { get; } = Thing(shape =>
    {
        for (var leaf = 0; leaf < 26; leaf++)
        {
            var at = Angles.Direction(leaf * 137.5f) * MathF.Sqrt(leaf) * new Vector3(78, 0, 56);
            shape.Ball(
                Moss.Shaded(0.7f + leaf % 4 * 0.12f), at + Up * (135 + leaf % 3 * 12), new(95, 14, 75), Rigid, Rotation.Euler(8, leaf * 50, 0));
        }
    });
}
