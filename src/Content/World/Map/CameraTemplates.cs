using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Cameras;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.World;
using static MorvaneWorld.Engine.Ui.Elements;
using DistanceFog = MorvaneWorld.World.DistanceFog;

namespace MorvaneWorld.Content.World;

internal static class CameraTemplates
{
    public static SceneObject World()
    {
        var camera = new SceneObject("World camera") { Tag = CameraTags.World };
        camera.Add(new Camera { FieldOfView = 50, Near = 0.5f, Far = 1400, Layers = MapLayers.Visible });
        camera.Add(new CameraBrain());
        camera.Add(new AvatarView());
        camera.Add(new DistanceFog(new DistanceFogSettings(Gentle(0.9f), Gentle(1), Gentle(0.6f))));
        camera.Transform.Position = new(0, 30, -30);
        camera.Transform.LookAt(default);
        return camera;
    }

    public static SceneObject OnMap()
    {
        var rig = new SceneObject("Map rig");
        rig.Add(Orbit((14, 36), (52, 66), (130, 112), (330, 210)));
        rig.Add(new CameraController());
        rig.Add(new AboveRoofs());
        return rig;
    }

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

    public static SceneObject Fade()
    {
        var cover = Box(BoxStyle.Empty.Filled(Color.White)).Stretch();
        cover.Color = Color.Black;
        var canvas = Canvas("Fade", FadeDefaultSettings.SORTING_ORDER, cover);
        return canvas.With(new FadeController { Canvas = canvas, Background = cover }).Object;
    }

    private static DistanceFogSet Gentle(float strength) => new(Curve.Smooth((0, 0), (1, strength)), Curve.Smooth((0, strength), (1, 0.9f)));

    private static FreeLookCamera Orbit(params (float Height, float Radius)[] rings)
    {
        var camera = new FreeLookCamera { FieldOfView = 50, Aim = new Composer { Offset = new(0, 6, 0) } };
        camera.SetOrbits(rings);
        return camera;
    }
}
