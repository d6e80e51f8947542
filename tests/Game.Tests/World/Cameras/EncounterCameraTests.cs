/*
 * Checks the camera module around encounters: requests without a rig, shake and parry effects,
 * resuming tracking, cutscenes and the test scene's own camera. The constructor starts a map game
 * and takes the module and the world camera's brain from it. Most tests create a rig with MakeRig,
 * fire a signal or call the module, then run frames and read the rig or brain. The game is
 * disposed after each test.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Game.World.Map;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Cameras;

public sealed class EncounterCameraTests : IDisposable
{
    private readonly MapGame game = new();
    private readonly CameraModule module;
    private readonly CameraBrain brain;

    public EncounterCameraTests()
    {
        module = game.Scope.Resolve<CameraModule>();
        brain = Host.Current.Scenes.FindByTag(CameraTags.World)!.Require<CameraBrain>();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Requests_without_an_encounter_camera_complete_immediately()
    {
        var called = 0;
        module.RequestFovChange(55, 1, () => called++);
        module.RequestFovChangeChain([(55, 1), (60, 1)], () => called++);
        module.PauseTracking();
        module.SetEnviroCameraOffset(EnviroMechanicType.Fight);
        // Both callbacks have run without a single frame passing, so callers that wait for them
        // are not left hanging when no rig exists.
        Assert.Equal(2, called);
        Assert.Same(module.CurrentCamera.Transform, module.GetCurrentCameraTransform());
    }

    [Fact]
    public void Shake_starts_after_its_delay_and_fades()
    {
        var rig = MakeRig();
        game.Scope.Signals.Fire(new CameraShake(Delay: 0.5f, Intensity: 2));
        // The delay of 0.5 s is 30 frames: nothing may move after 20, and the shake is strong
        // after 32.
        game.Frames(20);
        Assert.Equal(0, rig.NoiseAmplitude);
        game.Frames(12);
        var strong = rig.NoiseAmplitude;
        Assert.InRange(strong, 1, 2);
        game.Frames(20);
        // Fading has to be visible midway, at least 0.5 weaker but not yet over; after 72 frames
        // it is exactly zero.
        Assert.InRange(rig.NoiseAmplitude, 0.01f, strong - 0.5f);
        game.Frames(20);
        Assert.Equal(0, rig.NoiseAmplitude);
    }

    [Fact]
    public void Parry_narrows_the_field_of_view_temporarily()
    {
        var rig = MakeRig();
        game.Scope.Signals.Fire(new PlayParryEffect());
        game.Frames(8);
        // The view narrows from 70 to about 55 within eight frames and is back at 70 about a
        // second later.
        Assert.InRange(rig.FieldOfView, 54.9f, 58);
        game.Frames(60);
        Assert.Equal(70, rig.FieldOfView, 2);
    }

    [Fact]
    public void Camera_brain_is_enabled_after_a_smooth_turn()
    {
        MakeRig();
        module.SmoothlyResumeTracking();
        Assert.False(brain.Enabled);
        // Without a target it stops immediately.
        game.Frames(4);
        Assert.True(brain.Enabled);

        // With a target there is something to turn to, so the turn takes longer and the brain is
        // still off after ten frames.
        var target = new SceneObject("Monster");
        target.Transform.Position = new Vector3(3, 1, 9);
        module.LookAt(target.Transform);
        module.SmoothlyResumeTracking();
        game.Frames(10);
        Assert.False(brain.Enabled);
        // Removing the camera in the middle of the turn must hand control back to the brain, or it
        // would stay disabled.
        module.DestroyEnviroCamera();
        game.Frames(1);
        Assert.True(brain.Enabled);
    }

    /// <summary>
    /// Creates the encounter camera through the module, as the effects act on that one, and returns
    /// its virtual camera for reading.
    /// </summary>
    private VirtualCamera MakeRig()
    {
        module.CreateCamera3D();
        return module.GetEnviroCamera()!.Object.Require<VirtualCamera>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cameras_are_disabled_during_a_cutscene(bool inAr)
    {
        if (inAr)
            game.Scope.Signals.Fire(new ARSceneLoaded(new SceneObject("AR camera").Add(new Camera())));
        game.Scope.Signals.Fire(new CutsceneStarted());
        // CurrentCamera is read anew for each assertion, so the check follows whichever camera the
        // module holds, in AR or not.
        Assert.DoesNotContain(module.CurrentCamera, Host.Current.RenderScene.Cameras);
        game.Scope.Signals.Fire(new CutsceneCleanedUp());
        Assert.Contains(module.CurrentCamera, Host.Current.RenderScene.Cameras);
    }

    [Fact]
    public void Test_scene_has_a_single_camera_that_can_be_aimed()
    {
        var cameras = game.Scope.Create<TestSceneCameraModule>();
        var actor = new SceneObject("Actor").Transform;
        actor.Position = new(9, 0, 0);
        cameras.LookAt(actor);
        cameras.GetEnviroCamera()!.ResumeTracking();
        game.Frames(600);

        Assert.Equal([cameras.CurrentCamera], Host.Current.RenderScene.Cameras.Where(camera => camera.Target is null));
        // The actor lies along the X axis, and a value above 0.9 means the camera points within
        // about 26 degrees of it.
        Assert.True(cameras.GetCurrentCameraTransform().Forward.X > 0.9f);
    }
}
