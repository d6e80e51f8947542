namespace MorvaneWorld.Content.People;

/// <summary>The painted face, and all other parts of a head. They are separate because the face's shader is expensive.</summary>
internal sealed record HeadMeshes(OutlinedMesh Face, OutlinedMesh Rest);

/// <summary>
/// Generates heads in head space: millimetres, with y = 0 at the eyes. "Face.glsl" reverses <see cref="Space"/> to paint them.
/// </summary>
internal static class HeadShaper
{
    private const float Cell = 17;

    private static readonly Matrix4x4 Space = Matrix4x4.CreateScale(0.0011f) * Matrix4x4.CreateTranslation(0, HumanSkeleton.EyeHeight, 0);
    private static readonly BoneWeight Head = HumanSkeleton.Weight("head");
    private static readonly BoneWeight Jaw = HumanSkeleton.Weight("jaw");

    public static HeadMeshes Shape(HeadPlan plan, bool isCoarse)
    {
        var skin = new Paint(SkinTones.ColorOf(plan.Skin), SurfaceKind.Skin);
        var skull = Skull(plan, Features(plan));
        var face = new ShapeBuilder(Space, Cell, isCoarse);
        face.Add(new(skull, skin, 110, skull.Bottom, 0) { From = -80, To = 80, IsDetailed = !isCoarse });

        var rest = new ShapeBuilder(Space, Cell, isCoarse);
        rest.Add(new(skull, skin, 110, skull.Bottom, -0.3f) { From = 76, To = 284 });
        rest.Sheet(skull, skin, skull.Top, 106, -0.3f);
        var neck = plan.IsFemale ? 34 : 43 * plan.Jaw;
        var neckForm = new Form(new(-40, neck + 4, neck, neck + 10, "head", 4), new(-105, neck, neck, neck, "neck", 4),
            new(-178, neck + 4, neck + 2, neck + 3, "chest", 2));
        // The shadow of the chin is painted, because a shadow map is too coarse at this size.
        rest.Add(new(neckForm, skin, -40, -178, 0) { Shade = point => 1 - 0.2f * Smooth.Part(-114, -98, point.Y + point.Z * 0.75f) });
        var tilt = Rotation.Euler(-12, -28, -8);
        rest.Ball(skin, new(89, -16, 4), new(7, 26, 15), Head, tilt, isPaired: true);
        rest.Ball(skin with { Color = Color.Lerp(skin.Color * 0.78f, Color.FromHex("A8584A"), 0.25f) }, new(92.5f, -15, 6.5f),
            new(4.5f, 16, 8), Head, tilt, isPaired: true);
        plan.Hair(new(rest, Skull(plan, []), skull, new(Color.FromHex(plan.HairColor), SurfaceKind.Hair)));
        return new(face.Build("Face"), rest.Build("Head"));
    }

    /// <summary>The area below the mouth moves with the jaw.</summary>
    public static BoneWeight FollowJaw(Vector3 point, BoneWeight own) =>
        HumanSkeleton.Mix(own, Jaw, Smooth.Part(-70, -100, point.Y) * Smooth.Part(0, 60, point.Z));

    private static Form Skull(HeadPlan plan, Bulge[] features)
    {
        var jaw = plan.Jaw;
        var chin = plan.Chin;
        var cheeks = plan.Cheeks;
        // Height, three radii (side, front, back), bone, and shift to the front.
        Ring[] lower = plan.IsFemale
            ?
            [
                new(-38, 82 + cheeks * 0.6f, 91, 80, "head", 20), new(-68, 70 * MathF.Sqrt(jaw) + cheeks * 0.7f, 79, 62, "head", 30),
                new(-95 - chin / 2, 48 * jaw + cheeks / 2, 55, 52, "head", 50), new(-113 - chin, 23 * jaw, 26, 32, "head", 70),
                new(-119 - chin, 0, 0, 0, "head", 75),
            ]
            :
            [
                new(-38, 84 + cheeks / 2, 92, 80, "head", 20), new(-72, 76 * MathF.Sqrt(jaw) + cheeks / 2, 80, 62, "head", 30),
                new(-100 - chin / 2, 54 * jaw + cheeks / 2, 58, 52, "head", 50), new(-119 - chin, 28 * jaw, 31, 36, "head", 70),
                new(-126 - chin, 0, 0, 0, "head", 75),
            ];
        return new([new(136, 0, 0, 0, "head", 4), new(85, 76, 86, 94, "head", 8), new(40, 89, 99, 108, "head", 12),
            new(0, 87, 95, 98, "head", 14), .. lower])
        {
            Swells = features,
            Rebind = FollowJaw,
        };
    }

    private static Bulge[] Features(HeadPlan plan) =>
    [
        // Centre (x, y), reach (x, y), depth.
        new(0, -20, 8.5f * plan.NoseWidth, 20, (plan.IsFemale ? 7 : 11) * plan.Nose),
        new(0, -37, (plan.IsFemale ? 10.5f : 12.5f) * plan.NoseWidth, 9, (plan.IsFemale ? 13 : 16) * plan.Nose),
        new(0, -12, 8, 8, plan.NoseHump),
        new(38, 0, 22, 14, -4),
        new(50, -46, 22, 22, plan.Cheeks),
        new(0, -74, 28, 14, 3),
    ];
}
