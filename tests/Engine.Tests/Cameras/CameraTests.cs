/*
 * Checks how a CameraBrain moves the real camera according to the virtual cameras in the scene.
 * The constructor puts the camera and its brain on one object; tests then add virtual cameras,
 * step frames and compare the resulting position, rotation or field of view. Besides switching and
 * blending they cover orbiting, damped aiming, extensions, noise and weighted mixtures.
 */
using MorvaneWorld.Engine.Cameras;

namespace MorvaneWorld.Tests.Engine.Cameras;

public sealed class CameraTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Camera camera;
    private readonly CameraBrain brain;

    public CameraTests()
    {
        game.Frame();
        var world = new SceneObject("world camera");
        camera = world.Add<Camera>();
        brain = world.Add<CameraBrain>();
        // Applies to switches for which the virtual camera brings no blend time of its own.
        brain.BlendTime = 1f;
    }

    public void Dispose() => game.Dispose();

    private static VirtualCamera Put(Vector3 at, float fieldOfView = 60f)
    {
        var sceneObject = new SceneObject("virtual");
        // Placed before the virtual camera is added, so that the brain does not find it at the
        // origin first.
        sceneObject.Transform.Position = at;
        return sceneObject.Add(new VirtualCamera { FieldOfView = fieldOfView });
    }

    private static void Near(Vector3 expected, Vector3 actual, float within = 0.01f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not near {expected}.");

    [Fact]
    public void Camera_brain_blends_to_the_camera_enabled_last_and_back()
    {
        var map = Put(new(0, 10, 0));
        game.Frame();
        // There is nothing to blend from, so the first virtual camera takes effect at once.
        Near(new(0, 10, 0), camera.Transform.Position);
        Assert.False(brain.IsBlending);

        var preparation = Put(new(10, 10, 0), fieldOfView: 40f);
        // Thirty frames of 1/60 s are half the blend: x is midway between 0 and 10, and the field
        // of view midway between 60 and 40.
        game.Frames(30, 1 / 60.0);
        Near(new(5, 10, 0), camera.Transform.Position);
        Assert.Equal(50f, camera.FieldOfView, 1);
        Assert.True(brain.IsBlending);
        game.Frames(31);
        Assert.False(brain.IsBlending);

        preparation.Enabled = false;
        // The map moves just as the blend back to it begins, so the blend must follow its current
        // position and not a remembered one.
        map.Transform.Position = new(0, 20, 0);
        game.Frames(61);
        Near(new(0, 20, 0), camera.Transform.Position);

        preparation.BlendTime = 0.2f;
        preparation.Enabled = true;
        // Thirteen frames are about 0.217 s, just over this camera's own 0.2 s and far short of
        // the brain's 1 s.
        game.Frames(13, 1 / 60.0);
        Assert.False(brain.IsBlending);
        Near(new(10, 10, 0), camera.Transform.Position);
    }

    [Fact]
    public void Disabled_camera_brain_does_not_move_the_camera()
    {
        Put(new(0, 10, 0));
        game.Frame();
        brain.Enabled = false;
        camera.Transform.Position = new(7, 7, 7);
        game.Frames(5);
        Near(new(7, 7, 7), camera.Transform.Position);
        brain.Enabled = true;
        game.Frame();
        Near(new(0, 10, 0), camera.Transform.Position);
    }

    [Fact]
    public void Free_look_camera_orbits_its_target()
    {
        var avatar = new SceneObject("avatar").Transform;
        avatar.Position = new(100, 0, 50);
        var rig = new SceneObject("rig").Add(new FreeLookCamera { Follow = avatar, LookAt = avatar });
        // An orbit is a height and a radius. Heading 450 is the same as 90, looking along +X, so
        // the camera stands 5 behind the avatar at x = 95 and 2 above it.
        rig.SetOrbits((2, 5), (10, 20));
        rig.Heading = 450;
        game.Frame();
        Near(new(95, 2, 50), camera.Transform.Position);
        Assert.Equal(90f, Angles.Yaw(camera.Transform.Rotation), 2);

        // Zoom is limited to its range, so 3 gives the outer orbit: 20 behind and 10 up.
        rig.Zoom = 3;
        avatar.Position += new Vector3(0, 0, 8);
        game.Frame();
        Near(new(80, 10, 58), camera.Transform.Position);
        // The avatar must appear in the middle of the picture; the factor drops the depth.
        Near(new(0.5f, 0.5f, 0), camera.WorldToViewport(avatar.Position) * new Vector3(1, 1, 0));
    }

    [Fact]
    public void Aim_stage_is_damped_and_can_be_removed()
    {
        var target = new SceneObject("target").Transform;
        target.Position = new(0, 0, 10);
        var virtualCamera = Put(Vector3.Zero);
        virtualCamera.LookAt = target;
        virtualCamera.Aim = new Composer { HorizontalDamping = 1f, VerticalDamping = 1f };
        game.Frame();
        target.Position = new(10, 0, 10);
        game.Frames(10);
        // The target now stands at 45 degrees. Part of the turn after ten frames shows the
        // damping, and the rest follows in the next eighty.
        Assert.InRange(Angles.Yaw(camera.Transform.Rotation), 20f, 40f);
        game.Frames(80);
        Assert.Equal(45f, Angles.Yaw(camera.Transform.Rotation), 0.5f);

        virtualCamera.Aim = null;
        target.Position = new(-10, 0, 10);
        game.Frames(10);
        // Without an aim stage the last rotation stays, although the target has moved to the
        // opposite side.
        Assert.Equal(45f, Angles.Yaw(camera.Transform.Rotation), 0.5f);
    }

    /// <summary>
    /// Turns the state by 5 degrees in each frame. If the state were carried over from frame to
    /// frame, ten frames would add up to 50.
    /// </summary>
    private sealed class Jolt : CameraExtension
    {
        protected override void AfterBody(ref CameraState state, float frameTime) => state.Jolt *= Rotation.Euler(0, 5, 0);
    }

    [Fact]
    public void Offsets_and_noise_do_not_accumulate()
    {
        var virtualCamera = Put(Vector3.Zero);
        var jolt = virtualCamera.Object.Add<Jolt>();
        game.Frames(10);
        Assert.Equal(5f, Angles.Yaw(camera.Transform.Rotation), 2);
        jolt.Enabled = false;
        virtualCamera.Noise = new NoiseProfile(new(3, 3, 0), 5f);
        var strayed = 0f;
        for (var i = 0; i < 60; i++)
        {
            game.Frame();
            strayed = MathF.Max(strayed, Angles.Between(camera.Transform.Forward, Vector3.UnitZ));
        }

        // Swings of 3 degrees about two axes combine to at most about 4.24. The lower limit shows
        // that the noise moves the camera at all.
        Assert.InRange(strayed, 0.5f, 4.3f);
        virtualCamera.NoiseAmplitude = 0f;
        game.Frame();
        // With the amplitude at zero the view returns exactly, so the noise has left no drift
        // behind.
        Near(Vector3.UnitZ, camera.Transform.Forward, 1e-4f);
    }

    [Fact]
    public void Position_constraint_and_mixing_camera_use_weighted_averages()
    {
        var idle = new SceneObject("idle").Transform;
        idle.Position = new(0, 2, 0);
        var bone = new SceneObject("bone").Transform;
        bone.Position = new(4, 2, 0);
        var point = new SceneObject("point").Add(new PositionConstraint { Rest = new(0, 0, 0), Weight = 0.5f });
        point.AddSource(idle, 1f);
        point.AddSource(bone, 3f);

        var mixing = new SceneObject("mixing").Add<MixingCamera>();
        foreach (var x in new[] { 0f, 10f, 20f })
            Put(new(x, 0, 0)).Transform.SetParent(mixing.Transform);
        mixing.SetWeight(1, 1f);
        mixing.SetWeight(2, 1f);
        game.Frame();

        // The sources average to (0 * 1 + 4 * 3) / 4 = 3 in x and 2 in y; weight 0.5 then goes
        // halfway there from the rest position.
        Near(new(1.5f, 1, 0), point.Transform.Position);
        // Children 1 and 2 count equally and child 0 not at all, so x is (10 + 20) / 2. The
        // children were enabled after the mixing camera, yet none of them takes over the brain.
        Near(new(15, 0, 0), camera.Transform.Position);
    }
}
