/*
 * Builds the camera objects of the map, of senses mode and of encounters, and the black cover for
 * fades. World makes the object with the actual Camera and its CameraBrain, while the rigs carry
 * virtual or orbiting cameras. Each method returns a new object that the caller has to place.
 * Encounter instead is created once and hands out its rig through a method.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

internal static class CameraTemplates
{
    public static SceneObject World()
    {
        var camera = new SceneObject("World camera") { Tag = CameraTags.World };
        camera.Add(new Camera { FieldOfView = 50, Near = 0.5f, Far = 1400, Layers = MapLayers.Visible });
        camera.Add(new CameraBrain());
        camera.Add(new AvatarView());
        camera.Add(new DistanceFog(new DistanceFogSettings(CreateFog(0.9f), CreateFog(1), ClearAtOnce)));
        // Starts 30 up and 30 back, which looks down at the origin at 45 degrees.
        camera.Transform.Position = new(0, 30, -30);
        camera.Transform.LookAt(default);
        return camera;
    }

    /// <summary>
    /// The rings rise faster than they widen, so the view steepens with distance: 19 over 50 is
    /// about 21 degrees, 390 over 260 about 56.
    /// </summary>
    public static SceneObject OnMap()
    {
        var rig = new SceneObject("Map rig");
        // Shows more of the area in front of the player than behind them.
        rig.Add(Orbit((19, 50), (86, 92), (200, 165), (390, 260))).Aim!.Tilt = 3.5f;
        rig.Add(new CameraController());
        rig.Add(new RoofAvoidance());
        return rig;
    }

    /// <summary>
    /// Height is twice the radius on each ring, about 63 degrees, so changing rings alters the
    /// distance but not the slope.
    /// </summary>
    public static SceneObject InSenses()
    {
        var rig = new SceneObject("Senses rig");
        rig.Add(Orbit((520, 260), (560, 280), (600, 300)));
        rig.Add(new CameraController());
        return rig;
    }

    public static SceneObject BeforeFight()
    {
        var camera = new SceneObject("Before a fight");
        camera.Add(new VirtualCamera { FieldOfView = 45 });
        return camera;
    }

    /// <summary>
    /// Holds InEncounter as a method, not as a finished rig, so a rig is built when the settings'
    /// user calls it.
    /// </summary>
    public static EncounterCameraSettings Encounter { get; } = new()
    {
        EnviroVirtualCamera = InEncounter,
        NoiseSettings = new NoiseProfile(new(1.6f, 1.6f, 0.8f), 11),
        CameraOffsets =
        [
            new(EnviroMechanicType.Presentation, new(0, Creatures.Framing.EyeHeight, 0)),
            new(EnviroMechanicType.Dialog, new(0, 1.52f, 0.9f)),
            new(EnviroMechanicType.Fight, new(0, Creatures.Framing.EyeHeight, 0)),
            new(EnviroMechanicType.Investigation, new(0, 1.6f, 0)),
        ],
    };

    public static SceneObject Fade()
    {
        var cover = Box(BoxStyle.Empty.Filled(Color.Black)).Stretch();
        var canvas = Canvas("Fade", FadeDefaultSettings.SORTING_ORDER, cover);
        return canvas.With(new FadeController { Canvas = canvas, Background = cover }).Object;
    }

    private static SceneObject InEncounter()
    {
        var rig = new SceneObject("Encounter rig");
        rig.Add(new VirtualCamera { FieldOfView = 70, Priority = 10 });
        rig.Add(new CameraShaker(Curve.Smooth((0, 0), (0.05f, 2.2f), (0.4f, 0)), slerpSpeed: 0.3f));
        rig.Add(new CameraBounce(new NoiseProfile(new(0.5f, 0.7f, 0.2f), 0.4f)));
        // The animation writes to this rig's own transform, so the plan has to be made anew for
        // each rig.
        rig.Add(new Animator(Knockout(rig.Transform)));
        rig.Add(new EnviroCamera());
        return rig;
    }

    /// <summary>The camera movement of a lost fight: down to the knees, to the side, and to the ground.</summary>
    private static AnimatorPlan Knockout(Transform camera)
    {
        // Both curves end at 1.3, the length of the clip, and must be changed along with it. The
        // pitch follows the roll at -0.16 times its angle: a final roll of 78 gives about -12.5
        // degrees.
        var roll = Curve.Smooth((0, 0), (0.45f, 18), (0.9f, 70), (1.3f, 78));
        var height = Curve.Smooth((0, 0), (0.5f, -0.35f), (0.95f, -0.88f), (1.3f, -0.92f));
        var fall = new Clip("Knockout", 1.3f)
            .Along(() => camera.LocalRotation, turn => camera.LocalRotation = turn,
                t => Rotation.Euler(roll.Evaluate(t) * -0.16f, 0, roll.Evaluate(t)), Quaternion.Slerp)
            .Along(() => camera.LocalPosition.Y, y => camera.LocalPosition = camera.LocalPosition with { Y = y }, height);
        // Trigger, state and transition share one name, so they have to be renamed together.
        var plan = new AnimatorPlan().Trigger("Knockout");
        var layer = plan.Layer("Base");
        layer.State("Still");
        layer.State("Knockout", fall);
        layer.Any("Knockout", 0.1f, "Knockout");
        return plan;
    }

    /// <summary>Backgrounds have their own fog. The map's fog is restored with the map.</summary>
    private static DistanceFogSet ClearAtOnce => new(Curve.Constant(0), Curve.Constant(0.9f), 0, 0);

    /// <summary>
    /// The first curve ends at the strength with which the second begins, so there is no jump
    /// between them. A strength of 1 rises from 0 to 1, then falls to 0.9, while 0.9 stays level in
    /// the second.
    /// </summary>
    private static DistanceFogSet CreateFog(float strength) =>
        new(Curve.Smooth((0, 0), (1, strength)), Curve.Smooth((0, strength), (1, 0.9f)));

    /// <summary>
    /// Sets Aim on each camera, which OnMap relies on when it changes the tilt without a null
    /// check.
    /// </summary>
    private static FreeLookCamera Orbit(params (float Height, float Radius)[] rings)
    {
        var camera = new FreeLookCamera { FieldOfView = 50, Aim = new Composer { Offset = new(0, 11, 0) } };
        camera.SetOrbits(rings);
        return camera;
    }
}
