/*
 * Models the things that a person holds and returns each as a template, a function that makes a
 * new scene object per call. Of reads the left hand's pose from the first key of the prop's
 * movement and derives the transform into the hand from it. Build then runs the prop's method from
 * Shapes once and uses the same mesh for all objects of the template, while Sheathed puts a
 * scabbard on a sword from the creature library. The shapes are written in millimetres, but
 * LanternRing, Grip and the wrist are in metres.
 */
using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.People;
using static MorvaneWorld.Content.People.Garments;
using static MorvaneWorld.Content.People.Paint;

namespace MorvaneWorld.Content.People;

/// <summary>
/// The model for each <see cref="Hold"/>. It is modelled at its position in the hand, in millimetres in the rest pose, and then converted
/// to the hand's local space. It therefore fits <see cref="PersonGestures.PropBone"/> without an offset.
/// </summary>
public static class HeldProps
{
    /// <summary>In metres, in the holding pose.</summary>
    private static readonly Vector3 LanternRing = new(-0.27f, 1.354f, 0.372f);

    /// <summary>The centre of a sword's grip, in metres, above the hand that holds the scabbard.</summary>
    private static readonly Vector3 Grip = new(-0.057f, 1.399f, 0.287f);

    /// <summary>
    /// Stands to the right of the hand's rotation in the product, so it turns the sword first.
    /// </summary>
    private static readonly Quaternion HiltUp = Rotation.Euler(-7, 0, 180);

    /// <summary>
    /// A prop doesn't bend: all its parts have the same single bone, and its object moves it as a
    /// whole.
    /// </summary>
    private static readonly BoneWeight Rigid = BoneWeight.Single(0);

    private static readonly Dictionary<Hold, Action<ShapeBuilder>> Shapes = new()
    {
        [Hold.Ledger] = Ledger,
        [Hold.Letter] = Letter,
        [Hold.Lantern] = Lantern,
        [Hold.Flute] = Flute,
        [Hold.Coin] = Coin,
        [Hold.Loaf] = Loaf,
        [Hold.Broom] = Broom,
    };

    /// <summary>Swords that the player is given, in their scabbards.</summary>
    private static readonly Dictionary<Hold, string> Swords = new()
    {
        [Hold.Sword] = "sword_moth_and_candle",
        [Hold.SilverSword] = "sword_second_opinion",
    };

    public static IEnumerable<Hold> All => Shapes.Keys.Concat(Swords.Keys);

    public static string AddressOf(Hold prop) => $"assets/_bundledassets/characters/props/{PersonPlan.MovementOf(prop)}.prefab";

    /// <summary>
    /// A point p of a shape must end up at p - wrist, turned by intoHand. That is why the position
    /// is the turned -wrist. A sword is placed by its grip instead. A Hold in neither dictionary
    /// throws in Build.
    /// </summary>
    public static Template Of(Hold prop)
    {
        var (wrist, intoHand) = HandOf(prop);
        return Swords.TryGetValue(prop, out var sword)
            ? Sheathed(sword, Vector3.Transform(Grip - wrist, intoHand), intoHand * HiltUp)
            : Build(prop, Vector3.Transform(-wrist, intoHand), intoHand);
    }

    /// <summary>The lantern with its origin in its ring, so that it can hang upright at <see cref="RingInHand"/>.</summary>
    public static Template HangingLantern() => Build(Hold.Lantern, -LanternRing, Quaternion.Identity);

    /// <summary>Returns the position of the lantern's ring relative to the hand.</summary>
    public static Vector3 RingInHand()
    {
        // The same transform as in Of, so a lantern hung here has its ring where the rigid one has
        // it.
        var (wrist, intoHand) = HandOf(Hold.Lantern);
        return Vector3.Transform(LanternRing - wrist, intoHand);
    }

    private static (Vector3 Wrist, Quaternion IntoHand) HandOf(Hold prop)
    {
        // The movement must exist and its first key must have a reach for ".l", or this throws.
        var reach = MovementLibrary.Find(HumanSkeleton.Body.Skeleton).Find(PersonPlan.MovementOf(prop))!.Keys[0].Reaches[".l"];
        // The conjugate of a unit quaternion is its inverse, so it turns from the body's space
        // into the hand's.
        return (reach.Wrist, Quaternion.Conjugate(reach.HandRotation(side: -1)));
    }

    private static Template Build(Hold prop, Vector3 position, Quaternion rotation)
    {
        var builder = ShapeBuilder.ForBody(isCoarse: false);
        Shapes[prop](builder);
        var mesh = builder.Build(prop.ToString());
        return () =>
        {
            var made = new SceneObject(prop.ToString());
            var model = new SceneObject("Model", made).Add(PersonParts.Rigid(mesh)).Transform;
            model.LocalPosition = position;
            model.LocalRotation = rotation;
            return made;
        };
    }

    private static Template Sheathed(string sword, Vector3 position, Quaternion rotation)
    {
        var blade = CreatureLibrary.Mesh(sword);
        return () =>
        {
            var made = new SceneObject(sword);
            var model = CreatureTemplate.BuildRigid(sword);
            Scabbard.PutOn(model, blade);
            model.Transform.SetParent(made.Transform, keepWorldPose: false);
            model.Transform.LocalPosition = position;
            model.Transform.LocalRotation = rotation;
            return made;
        };
    }

    /// <summary>An open book that lies on the palm, with its pages towards the reader.</summary>
    private static void Ledger(ShapeBuilder shape)
    {
        var palm = new Vector3(-106, 1182, 270);
        var tilt = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.85f);
        var cover = Cloth("7A2E28");
        Add(cover.Shaded(0.8f), tilt, new(0, 0, 2), new(26, 196, 9));
        foreach (var side in (int[])[-1, 1])
        {
            // Each half turns about the spine first and then tilts with the book, because
            // quaternion products apply from right to left. The pages span z = -21 to -3 and so
            // rest on the cover, which spans -3 to 3.
            var half = tilt * Quaternion.CreateFromAxisAngle(Vector3.UnitY, side * 0.2f);
            Add(cover, half, new(side * 68, 0, 0), new(132, 196, 6));
            Add(Linen, half, new(side * 64, 0, -12), new(122, 184, 18));
            foreach (var end in (int[])[-1, 1])
                Add(Brass, half, new(side * 124, end * 88, 0), new(26, 26, 9));
        }

        void Add(Paint paint, Quaternion turn, Vector3 centre, Vector3 size) =>
            shape.Box(paint, palm + Vector3.Transform(centre, turn), size, Rigid, turn);
    }

    private static void Letter(ShapeBuilder shape)
    {
        var centre = new Vector3(-105, 1320, 278);
        shape.Box(Cloth("F0E6CC"), centre, new(135, 175, 2), Rigid);
        shape.Box(Cloth("D8CAA8"), centre + new Vector3(0, 36, 1), new(135, 3, 2), Rigid);
        shape.Ball(Cloth("B02C28"), centre + new Vector3(0, 36, 2), new(17, 17, 4), Rigid);
    }

    private static void Lantern(ShapeBuilder shape)
    {
        // LanternRing is the apex of the handle, 92 mm above this point: 1262 + 92 = 1354, there
        // in metres. Change both together.
        var top = new Vector3(-270, 1262, 372);
        var iron = Metal("54504E");
        shape.Cord(iron, false, (top + new Vector3(-46, -30, 0), 4, Rigid), (top + new Vector3(-52, 50, 0), 4, Rigid),
            (top + new Vector3(0, 92, 0), 4, Rigid), (top + new Vector3(52, 50, 0), 4, Rigid), (top + new Vector3(46, -30, 0), 4, Rigid));
        // The pairs are radius and distance along the axis, here downwards, so -8 is above the
        // top. The glowing part begins at 48 within the cap, which reaches to 54, and ends at 170
        // within the base, which begins at 168. This leaves no gap.
        shape.Turned(iron, top, -Vector3.UnitY, Rigid, (0, -8), (20, -4), (24, 14), (66, 46), (66, 54), (0, 54));
        shape.Turned(new(Color.FromHex("FFD27A"), SurfaceKind.Glow), top, -Vector3.UnitY, Rigid, (48, 54), (55, 110), (46, 170));
        shape.Turned(iron, top, -Vector3.UnitY, Rigid, (0, 168), (56, 168), (62, 190), (0, 190));
        for (var i = 0; i < 5; i++)
        {
            var outwards = new Vector3(MathF.Sin(i * MathF.Tau / 5), 0, MathF.Cos(i * MathF.Tau / 5));
            // The bars stay 4 mm outside the glowing part: 59 against 55 at 110, and 50 against 46
            // at 170.
            shape.Cord(iron, false, (Bar(52, 52), 3.5f, Rigid), (Bar(59, 110), 3.5f, Rigid), (Bar(50, 170), 3.5f, Rigid));

            Vector3 Bar(float radius, float down) => top + outwards * radius - Vector3.UnitY * down;
        }
    }

    private static void Flute(ShapeBuilder shape)
    {
        var lips = new Vector3(0, 1582, 122);
        var along = Vector3.Normalize(new(0, -0.8f, 0.6f));
        shape.Turned(Cloth("C8935A"), lips, along, Rigid, (0, 0), (7, 0), (13, 30), (12, 60), (11, 330), (20, 385), (0, 380));
        foreach (var at in (float[])[48, 325])
            shape.Turned(Brass, lips, along, Rigid, (11, at), (15, at + 3), (15, at + 10), (11, at + 13));
    }

    private static void Coin(ShapeBuilder shape) =>
        shape.Turned(Brass, new(-158, 1432, 300), Vector3.UnitZ, Rigid, (0, -3), (29, -3), (30, 0), (29, 3), (24, 3), (23, 1.5f), (0, 3));

    private static void Loaf(ShapeBuilder shape)
    {
        var middle = new Vector3(-100, 1226, 342);
        shape.Ball(Cloth("B8743A"), middle, new(92, 54, 66), Rigid);
        foreach (var x in (float[])[-42, 0, 42])
        {
            // Follows the crust, from 50 in the middle to 50 - 42 * 0.15 = 43.7 at the sides. Both
            // are a few millimetres below the surface, so the cuts are partly sunk into it.
            var top = middle + new Vector3(x, 50 - MathF.Abs(x) * 0.15f, 0);
            var end = new Vector3(12, -8, 30);
            // "with" binds tighter than the minus, so the first end is at (-12, -8, -30) from the
            // top, and both ends drop by 8.
            shape.Cord(Cloth("F0D8A0"), false, (top - end with { Y = 8 }, 4, Rigid), (top, 7, Rigid), (top + end, 4, Rigid));
        }
    }

    /// <summary>It reaches to the floor in front of the feet.</summary>
    private static void Broom(ShapeBuilder shape)
    {
        var top = new Vector3(-61, 1381, 223);
        var along = Vector3.Normalize(new(0.14f, -0.94f, 0.31f));
        shape.Turned(Cloth("8A6238"), top, along, Rigid, (0, 0), (12, 2), (13, 1210));
        // The bristles begin at 1160 to enclose the end of the stick at 1210.
        shape.Turned(Cloth("D8AE5A"), top, along, Rigid, (16, 1160), (34, 1210), (52, 1300), (84, 1415), (0, 1405));
        shape.Turned(Cloth("B5402C"), top, along, Rigid, (30, 1200), (40, 1204), (46, 1232), (38, 1236));
    }
}
