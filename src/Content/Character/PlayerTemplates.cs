/*
 * Builds the player's objects for the map: the avatar with its horse, and the ring that shows its
 * range. Avatar assembles the tree from the top down, with a Figure and a horse side by side under
 * Seen, then gives the pieces to PlayerParts and HorseController, which work with them at run
 * time. One skeleton serves two sets of roots, one for the map and one for the picture that the
 * render camera takes for screens. The skeleton has to be built before the cloak, the roots and
 * the camera are attached. Prepare can run earlier to get the slow meshes ready.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.World;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Character;

/// <summary>The avatar on the map: skeleton, horse, and the camera that renders its high-quality copy.</summary>
public static class PlayerTemplates
{
    /// <summary>Larger than life, so that the avatar is visible between the houses.</summary>
    public const float SizeOnFoot = 7.5f;

    /// <summary>Smaller than on foot, because the horse is visible too.</summary>
    public const float SizeOnHorse = 6;

    /// <summary>
    /// Place and turn of the sword in the right hand, used for both the male and the female figure.
    /// </summary>
    private static readonly Vector3 InTheFist = new(-0.026f, -0.088f, 0.012f);
    private static readonly Vector3 OutOfTheFist = new(0, 90, 124);

    /// <summary>
    /// Shared by all rings. Queue 2600 comes after the 2595 that Visibility.AddHalo gives to the
    /// figures.
    /// </summary>
    private static readonly Material Light = new("Reach", Color.FromHex("FFD9A0").WithAlpha(0.55f))
    {
        Name = "Range",
        Blending = Blending.Alpha,
        DoubleSided = true,
        RenderQueue = 2600,
    };

    /// <summary>Drawn after plants and before everything else, so that it remains visible only on plants.</summary>
    private static readonly Material LightOnTrees = new("Reach", Color.FromHex("FFD9A0").WithAlpha(0.45f))
    {
        Name = "Range on trees",
        Blending = Blending.Alpha,
        DoubleSided = true,
        DepthTest = false,
        DepthWrite = false,
        RenderQueue = MapMaterials.PlantQueue + 5,
    };

    /// <summary>
    /// The camera stands in front of the figure, at positive Z, so it needs a half turn to look
    /// back at it.
    /// </summary>
    private static readonly Vector3 TowardsAvatar = new(0, 180, 0);

    /// <summary>Generates the meshes of horse and cloak, which would block the main thread in <see cref="Avatar"/>. Thread-safe.</summary>
    public static void Prepare()
    {
        // The arguments here have to match those in Avatar and Cloak; another level of detail
        // would prepare meshes that they do not use.
        CreatureTemplate.Prepare("horse", coarse: true);
        // Clothes returns a function, which Cloak calls later to get the clothes. Here the call to
        // Clothes alone is enough.
        _ = PersonParts.Clothes(Armors.Cloak, isCoarse: true);
    }

    public static SceneObject Avatar()
    {
        var player = new SceneObject("Player") { Tag = "Player", Layer = MapLayers.Player };
        // Parent of figure, horse and stand, handed over as RendererObject, so that they can be
        // treated as one. The sign for the senses hangs on the player instead and does not depend
        // on it.
        var seen = new SceneObject("Seen", player);
        var figure = new SceneObject("Figure", seen);
        // The scale sits on the figure and not on a common parent, or the horse's own scale of 6
        // would be multiplied by 7.5.
        figure.Transform.LocalScale = new(SizeOnFoot);
        var skeleton = new SceneObject("Skeleton", figure);
        // Creates the bones "chest" and "hand.r" that are looked up by name further down.
        CreatureTemplate.BuildSkeleton(HumanSkeleton.Body, skeleton);
        var animator = figure.Add(new Animator(PersonPlan.Avatar(Gender.Male, onMap: true)));
        figure.Add(new StepSound(SoundAssets.Get("footstep")));

        var horse = CreatureTemplate.Build("horse", coarse: true);
        Visibility.AddHalo(horse.GetComponentInChildren<SkinnedMeshRenderer>()!);
        horse.Transform.SetParent(seen.Transform, keepWorldPose: false);
        horse.Transform.LocalScale = new(SizeOnHorse);
        horse.Add(new StepSound(SoundAssets.Get("hoof")));
        // The avatar starts on foot.
        horse.ActiveSelf = false;

        // Pairs of radius and strength: the ring fades in from 2.6, is full between 4.05 and 4.6,
        // and is gone at 4.8. These are map units, because Seen is not scaled.
        new SceneObject("Stand", seen).Add(new MeshRenderer
        {
            Mesh = MapMeshes.Ring((0, 0), (2.6f, 0.05f), (3.9f, 0.35f), (4.05f, 1), (4.6f, 1), (4.8f, 0)),
            SharedMaterial = MapMaterials.Stand,
            CastsShadow = false,
        });
        var senses = SensesIndicator();
        senses.Transform.SetParent(player.Transform, keepWorldPose: false);
        senses.ActiveSelf = false;

        // The initialisers also create objects. The map's roots hang the sword on the chest,
        // turned as on the back, while those for screens put it in the right hand.
        player.Add(new PlayerParts
        {
            Animator = animator,
            RendererObject = seen,
            MorvaneSensesIndicator = senses,
            Figure = figure.Transform,
            Skeleton = skeleton.Transform,
            Cloak = Cloak(skeleton),
            LqRoots = Roots("On the map", figure, skeleton.Find("chest")!, SwordOnBack.Turn),
            HqRoots = Roots("On screens", figure, skeleton.Find("hand.r")!, Quaternion.Identity),
            Customization = new(new PlayerCustomizationPositions
            {
                ScabbardMalePosition = SwordOnBack.Position,
                ScabbardFemalePosition = SwordOnBack.Position,
                SwordInHandMalePosition = InTheFist,
                SwordInHandMaleRotation = OutOfTheFist,
                SwordInHandFemalePosition = InTheFist,
                SwordInHandFemaleRotation = OutOfTheFist,
            }),
            RenderCamera = RenderCamera(figure),
            HorseController = seen.Add(new HorseController
            {
                HorseElements = [horse],
                Horse = horse.Require<Animator>(),
                Saddle = horse.Find("spine")!.Transform,
                Seat = PersonTemplate.Seat,
                Rider = figure.Transform,
                RiderAnimator = animator,
                HorseAppear = SoundAssets.Get("horse_appears"),
                HorseDisappear = SoundAssets.Get("horse_disappears"),
                Disappear = SoundAssets.Get("teleport"),
            }),
        });
        return player;
    }

    /// <summary>A thin bright ring, brighter towards its outer edge.</summary>
    public static SceneObject Range()
    {
        // Mesh, both materials and the indicator have to agree on this radius. The mesh reaches
        // from 58.5 to 69.5, a little beyond it, and RangeToScale tells the indicator for which
        // range the ring was built.
        const float radius = 67.5f;
        var ring = new SceneObject("Range");
        var mesh = MapMeshes.Ring((radius - 9, 1), (radius + 2, 1));
        Light.SetFloat("_Radius", radius);
        LightOnTrees.SetFloat("_Radius", radius);
        // It would blur trees while the player runs: see SampleMarks.glsl.
        LightOnTrees.SetFloat("_Glow", 0);
        ring.Add(new MeshRenderer
        {
            Mesh = mesh,
            SharedMaterial = Light,
            Passes = [new(mesh, LightOnTrees)],
            CastsShadow = false,
            ReceivesShadow = false,
        });
        ring.Add(new PlayerRangeIndicator { RangeToScale = radius });
        return ring;
    }

    /// <summary>An arrow that shows the avatar's position and direction from above.</summary>
    private static SceneObject SensesIndicator()
    {
        var sign = new SceneObject("In senses");
        var builder = new MeshBuilder();
        // Two halves that share the edge from the tip at Z 14 to the notch at Z -3, so the arrow
        // points along the avatar's forward axis.
        builder.Triangle(new Vector3(0, 1, 14), new(8, 1, -8), new(0, 1, -3));
        builder.Triangle(new Vector3(0, 1, 14), new(0, 1, -3), new(-8, 1, -8));
        // Without a depth test, so that houses do not hide the sign.
        var light = new Material("Unlit", Color.FromHex("FFE2B0"))
        {
            Name = "In senses",
            Blending = Blending.Alpha,
            DoubleSided = true,
            DepthTest = false,
            RenderQueue = 3450,
        };
        sign.Add(new MeshRenderer { Mesh = builder.Build("Arrow"), SharedMaterial = light, CastsShadow = false });
        // Begins at radius 19, outside the arrow, whose farthest point is 14 from the middle.
        new SceneObject("Halo", sign).Add(
            new MeshRenderer { Mesh = MapMeshes.Ring((19, 0), (20, 0.9f), (21, 0.9f), (26, 0)), SharedMaterial = light, CastsShadow = false });
        return sign;
    }

    private static SceneObject Cloak(SceneObject skeleton)
    {
        var cloak = PersonTemplate.Wear(skeleton, PersonParts.Clothes(Armors.Cloak, isCoarse: true)());
        Visibility.AddHalo(cloak.Require<SkinnedMeshRenderer>());
        return cloak;
    }

    /// <summary>
    /// Armor and head go under the figure, but the scabbard goes under a bone and follows its
    /// movement. The sword is a child of the scabbard, so it takes on the same hold.
    /// </summary>
    private static PlayerCustomizationRoots Roots(string name, SceneObject figure, SceneObject carriesSword, Quaternion hold)
    {
        var avatar = new SceneObject(name, figure);
        var scabbard = new SceneObject($"Scabbard {name}", carriesSword);
        scabbard.Transform.LocalRotation = hold;
        // Five transforms in a fixed order; the compiler would not notice if two were swapped.
        return new(
            avatar.Transform,
            scabbard.Transform,
            new SceneObject("Sword", scabbard).Transform,
            new SceneObject("Armor", avatar).Transform,
            new SceneObject("Head", avatar).Transform);
    }

    private static PlayerRenderCamera RenderCamera(SceneObject figure)
    {
        // A child of the figure, so it shares the scale of 7.5: a local distance of 4.4 is 33 on
        // the map, well within the camera's far limit of 60.
        var stand = new SceneObject("Filmed", figure);
        // Sees just the layer PlayerHq and clears to transparent, so the picture holds the figure
        // without the map around it.
        var camera = new SceneObject("Camera", stand).Add(new Camera
        {
            Near = 0.3f,
            Far = 60,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Layers = 1u << MapLayers.PlayerHq,
            Lighting = PortraitLight.For(180, shadowDistance: SizeOnFoot * 2.4f),
        });
        camera.Object.Add(new FocusOn(camera, figure.Transform, height: 1));
        var soft = Curve.Smooth((0, 0), (0.6f, 1));
        // The mode begins with the same view as its first wide shot. The medium shots differ in
        // height, 1.55 for the male and 1.5 for the female figure.
        return stand.Add(new PlayerRenderCamera
        {
            Camera = camera,
            MaleShadow = GroundShadow(stand, 0.5f),
            FemaleShadow = GroundShadow(stand, 0.45f),
            AttachToTransform = figure.Transform,
            RenderModes =
            [
                new(PlayerRenderCamera.CHARACTER_MODE_NAME, new(1350, 1800), new(0, 0.93f, 4.4f), TowardsAvatar, 28,
                    new(PlayerRenderCamera.SHOT_WIDE_1, new(0, 0.93f, 4.4f), TowardsAvatar, 28, soft),
                    new(PlayerRenderCamera.SHOT_WIDE_2, new(0, 1.0f, 4.8f), TowardsAvatar, 30, soft),
                    new(PlayerRenderCamera.SHOT_MEDIUM_MALE, new(0, 1.55f, 1.9f), TowardsAvatar, 30, soft),
                    new(PlayerRenderCamera.SHOT_MEDIUM_FEMALE, new(0, 1.5f, 1.9f), TowardsAvatar, 30, soft)),
            ],
        });
    }

    /// <summary>
    /// A dark disc that fades out towards its radius, lowered by the height of its mesh so that it
    /// lies at the figure's feet. It needs the layer PlayerHq, or the render camera would not see
    /// it.
    /// </summary>
    private static SceneObject GroundShadow(SceneObject stand, float radius)
    {
        var shadow = new SceneObject("Shadow", stand) { Layer = MapLayers.PlayerHq };
        shadow.Add(new MeshRenderer
        {
            Mesh = MapMeshes.Ring((0, 0.7f), (radius * 0.5f, 0.55f), (radius * 0.8f, 0.18f), (radius, 0)),
            SharedMaterial = new("Unlit", Color.Black) { Blending = Blending.Alpha, DoubleSided = true },
            CastsShadow = false,
        });
        // The mesh of the map's rings is above its origin.
        shadow.Transform.LocalPosition = new(0, -shadow.Require<MeshRenderer>().Mesh!.Bounds.Center.Y, 0);
        return shadow;
    }
}
