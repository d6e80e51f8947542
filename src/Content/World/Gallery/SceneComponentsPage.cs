/*
 * Opens a gallery scene with pictures that are drawn by cameras of their own. Open builds the
 * stage, puts the hounds on it and hangs up two render textures. The flight takes two steps: one
 * camera draws the discs into a texture for the ground, and the plane's camera draws that ground
 * into the picture. Layers decide which camera sees what, so an object on the wrong layer turns up
 * in the wrong view or in none. The stage must come first, because the second picture copies its
 * camera's pose.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>
/// Shows the scene components that the game's own scenes hardly need: two hounds, of which only one casts a shadow, a halo that is drawn
/// behind them although it is nearer, and two pictures. One shows a flight over a ground without map layers, behind tinted glass, the other
/// the hounds through another shader.
/// </summary>
public sealed class SceneComponentsPage : GalleryEntry
{
    /// <summary>
    /// Of the cameras set up here, the map camera alone draws this layer. The plane's camera sees
    /// the fields just as a texture on the surface.
    /// </summary>
    private const int FieldLayer = 9;
    private const int AerialLayer = 10;
    private const int PictureLayer = 11;
    /// <summary>
    /// Three values must agree on this: the surface's scale, the map camera's height and the size
    /// given to MapMover. With 160, the camera covers 80 to each side of its middle.
    /// </summary>
    private const float GroundSize = 160;

    /// <summary>The flight takes place far away from the meadow.</summary>
    private static readonly Vector3 Airfield = new(5000, 0, 0);

    public override string Name => "scene-components";

    public override string About => "A flight over fields without a map, another shader for everything, and a hound without a shadow";

    public override void Open()
    {
        var eye = Stage.Build(6.5f, 1.15f, TimeOfDay.Day);
        // Clears bits 9 and 10 and sets all others, so fields, ground and tinted window stay out
        // of this view, while the pictures on layer 11 remain in it.
        eye.Layers = ~(1u << FieldLayer | 1u << AerialLayer);
        eye.Object.Add(new TexSetter(ReflectionPicture.OfMap));
        AddHounds();
        Hang(FlyOverFields(), -0.62f);
        Hang(WatchWithOtherShader(eye), 0.62f);
    }

    private static void AddHounds()
    {
        var pack = new SceneObject("Pack");
        SceneObject[] hounds = [Hound(-0.6f, 150), Hound(0.65f, 205)];
        // The projector is given the whole pack below, and this names the first hound as the one
        // to use.
        pack.Add(new CustomShadowProjectorTarget(hounds[0].Transform));
        var look = Host.Current.Scenes.Find<PlaceLook>()!;
        // Passes the projector's actor on to the scene's look. The lookup above is not checked, so
        // a PlaceLook must already be in the scene, or the callback fails on null.
        var projector = new SceneObject("Projector").Add(new ShadowProjector((actor, _) => look.ShadowTarget = actor));
        projector.SetShadowProjectorTarget(pack.Transform, sun: null, shadowSize: 4, distance: 5);

        var halo = new SceneObject("Halo", pack) { Layer = PictureLayer };
        // Without a depth test the sphere is painted over whatever is there, and as it writes no
        // depth, the hounds can be painted over it later. The queues alone put it behind them:
        // 2060 against 2070.
        halo.Add(new MeshRenderer
        {
            Mesh = Shapes.Sphere,
            SharedMaterial = new("Unlit", Palette.Gold) { DepthWrite = false, DepthTest = false },
            CastsShadow = false,
        });
        halo.Transform.LocalPosition = new(0, 0.75f, -1);
        halo.Transform.LocalScale = new(1.1f);
        // After the meadow, before the hounds.
        halo.Add(new SetRenderQueue(2060));

        SceneObject Hound(float aside, float turn)
        {
            var hound = CreatureTemplate.Build("ditch_hound");
            hound.Transform.SetParent(pack.Transform);
            hound.Transform.LocalPosition = new(aside, 0, 0);
            hound.Transform.LocalEulerAngles = new(0, turn, 0);
            hound.GetComponentInChildren<SkinnedMeshRenderer>()!.Material.RenderQueue = 2070;
            return hound;
        }
    }

    private static RenderTexture WatchWithOtherShader(Camera like)
    {
        var picture = new RenderTexture("Other shader", 320, 320);
        // The mask 1 selects layer 0 alone. That leaves out the halo and both pictures, including
        // the one that this camera fills.
        var eye = new SceneObject("Other eye").Add(new Camera
        {
            FieldOfView = 24,
            Far = 40,
            Layers = 1,
            Clear = ClearMode.Color,
            ClearColor = Color.FromHex("E8D8B0"),
            Target = picture,
        });
        // The pose is taken over once, so this view does not follow later movements of the other
        // camera.
        eye.Transform.SetPose(like.Transform.Position, like.Transform.Rotation);
        eye.Object.Add(new ReplacementShaderSwitch("Thrown"));
        return picture;
    }

    private static RenderTexture FlyOverFields()
    {
        var chance = new Chance(5);
        for (var i = 0; i < 1500; i++)
        {
            var color = Color.Lerp(Color.FromHex("5C8030"), Color.FromHex("E0C860"), chance.Range(0f, 1f));
            var field = new SceneObject("Field") { Layer = FieldLayer };
            field.Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = new("Unlit", color), CastsShadow = false });
            // Each disc lies 0.001 above the one before, from -3 to about -1.5, so overlapping
            // discs do not flicker at equal heights.
            field.Transform.Position = Airfield + new Vector3(chance.Range(-90f, 90f), -3 + i * 0.001f, chance.Range(-90f, 1500f));
            field.Transform.LocalScale = new(chance.Range(5f, 22f));
        }

        var picture = new RenderTexture("Flight", 320, 320);
        var plane = new SceneObject("Plane").Add(new Camera
        {
            FieldOfView = 50,
            Far = 120,
            Layers = 1u << AerialLayer,
            Clear = ClearMode.Sky,
            Target = picture,
        });
        // The view is 50 degrees high and tilted down by 32, so its upper edge points 7 degrees
        // down. It would meet the ground about 200 away, beyond Far, which leaves sky at the top.
        plane.Transform.Position = Airfield + Vector3.UnitY * 25;
        plane.Transform.EulerAngles = new(32, 0, 0);
        plane.Object.Add(new Flight());
        var glass = new SceneObject("Window", plane.Object) { Layer = AerialLayer };
        var tint = new Material("Unlit", Color.FromHex("3050A0").WithAlpha(0.3f)) { Blending = Blending.Alpha, DoubleSided = true };
        glass.Add(new MeshRenderer { Mesh = Shapes.Quad, SharedMaterial = tint, CastsShadow = false });
        glass.Add(new QuadCover());
        AddGround(plane);
        return picture;
    }

    /// <summary>Shows the picture of a camera that alone sees the fields.</summary>
    private static void AddGround(Camera plane)
    {
        // Square like the surface that shows it: 1024 pixels over 160 units give 6.4 pixels per
        // unit.
        var picture = new RenderTexture("Fields", 1024, 1024) { ExactSize = true };
        var ground = new SceneObject("Ground");
        ground.Transform.Position = Airfield;
        var map = new SceneObject("Map camera", ground).Add(new Camera
        {
            IsOrthographic = true,
            OrthographicSize = GroundSize / 2,
            Layers = 1u << FieldLayer,
            Clear = ClearMode.Color,
            ClearColor = Color.FromHex("587C34"),
            Target = picture,
        });
        // The camera hangs above the surface and looks down through it. The surface is on another
        // layer, so it neither hides the fields nor gets drawn into its own texture.
        map.Transform.LocalPosition = Vector3.UnitY * 50;
        map.Transform.LocalEulerAngles = new(90, 0, 0);
        var surface = new SceneObject("Surface", ground) { Layer = AerialLayer };
        surface.Add(new MeshRenderer
        {
            Mesh = Shapes.Quad,
            SharedMaterial = new("Unlit") { MainTexture = picture, DoubleSided = true },
            CastsShadow = false,
        });
        surface.Transform.LocalEulerAngles = new(90, 0, 0);
        surface.Transform.LocalScale = new(GroundSize);
        ground.Add(new MapMover(map, plane) { Threshold = 20, MapPlaneSize = GroundSize, TextureSize = picture.Width });
    }

    private static void Hang(RenderTexture picture, float aside)
    {
        var frame = new SceneObject("Picture") { Layer = PictureLayer };
        frame.Add(new MeshRenderer
        {
            Mesh = Shapes.Quad,
            SharedMaterial = new("Unlit") { MainTexture = picture, DoubleSided = true },
            CastsShadow = false,
        });
        frame.Transform.Position = new(aside, 2.2f, 0.5f);
        frame.Transform.LocalScale = new(1.05f);
        var wood = new SceneObject("Wood", frame) { Layer = PictureLayer };
        wood.Add(new MeshRenderer { Mesh = Shapes.Box, SharedMaterial = new("Thrown", Color.FromHex("8A5C34")), CastsShadow = false });
        // A box of depth 0.1 around 0.06 begins at 0.01, just behind the picture, and its larger
        // width shows as a frame.
        wood.Transform.LocalPosition = new(0, 0, 0.06f);
        wood.Transform.LocalScale = new(1.1f, 1.1f, 0.1f);
    }

    private sealed class Flight : Component
    {
        private const float Speed = 14;

        /// <summary>
        /// Scaled by frame time, so the speed does not depend on the frame rate. Fields end near
        /// 1500, which takes about 107 seconds.
        /// </summary>
        protected override void OnUpdate() => Transform.Position += Vector3.UnitZ * Speed * Host.Current.Clock.FrameTime;
    }
}
