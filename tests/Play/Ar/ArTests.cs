/*
 * Plays fights and presentations with a simulated AR device, from the search for a floor to the
 * return to the map. Tests turn AR on by the toggle or by ChooseAr, start a graph and follow
 * IsSearching, which tells whether the device is detecting. Held keys turn the camera, which
 * decides whether a floor or an enemy is in view. Find returns null for a component that is not
 * there, and some assertions rely on that.
 */
using MorvaneWorld.Ar;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class ArTests() : GraphGame(isDeveloper: true, simulatesAr: true)
{
    private IPersistentDataController Preferences => Game.Get<IPersistentDataController>();

    private IARState State => Game.Get<IARState>();

    private ARToggle Toggle => Game.Get<EnviroUI>().ArToggle;

    private bool IsSearching => Game.Get<IArDevice>().IsDetecting;

    /// <summary>
    /// Two clicks in a row still end in AR instead of switching there and back. The search must
    /// wait until the three tutorial pages are done.
    /// </summary>
    [Fact]
    public void Switch_to_AR_shows_the_tutorial_finds_a_floor_and_restarts_the_fight()
    {
        Run("Fight(ditch_hound)");
        Game.StartPreparedFight();
        Game.Frames(60);
        Game.Click(Toggle.Toggle);
        Game.Click(Toggle.Toggle);

        Game.Until(() => Find<ArTutorialController>()?.TutorialCanvas.ActiveSelf == true);
        Game.Frames(120);
        Assert.False(IsSearching);
        for (var page = 0; page < 3; page++)
            Game.ClickWhenShown(Find<ArTutorialController>()!.NextButton);

        var start = Game.Host.Clock.GameTime;
        Game.Until(() => !IsSearching);
        // The lower bound also catches a search that never began, because the wait would then end
        // at once.
        Assert.InRange(Game.Host.Clock.GameTime - start, 3, 8);
        Assert.True(Find<FootprintsController>()!.Footprints.Count > 5);
        var planes = Find<TrackedPlaneViews>()!;
        var found = Game.Get<IArDevice>().Planes.ToLookup(plane => planes.ViewOf(plane).SharedMaterial == planes.FoundPlaneMaterial);
        var floor = Assert.Single(found[true]);
        Assert.DoesNotContain(found[false], patch => patch.Size.Length() >= floor.Size.Length());
        Game.UntilFight();
        Assert.True(State.InAR);
        Assert.Single(Windows.OfType<CombatPreparationStartedSignal>());
        Assert.Contains(Find<FootprintsController>()!.Footprints, print => print.IsInActiveState);

        Game.Frames(60);
        Assert.DoesNotContain(Game.Get<IArDevice>().Planes, plane => planes.ViewOf(plane).Enabled);
        Assert.False(Find<ARTargetIndicator>()!.IsVisible);
        // Turns away until the enemy is out of view; only then does the indicator show, while the
        // health bar is hidden.
        Hold(Key.D, 75);
        Assert.True(Find<ARTargetIndicator>()!.IsVisible);
        Assert.Equal((0, 1), (Find<ARHealthBar>()!.Group.Alpha, Game.Host.RenderScene.RenderScale));
        Assert.True(((RectTransform)Find<ARTargetIndicator>()!.Transform).AnchoredPosition.X < 0);

        Game.Until(() => !Toggle.Object.ActiveSelf);
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.Null(Find<ARStateUI>());
        Assert.True(Game.Get<CameraModule>().CurrentCamera is { IsActiveAndEnabled: true, Transform.Position.Y: > 10 });
        Assert.Empty(Game.Problems);
    }

    /// <summary>
    /// The prompt stays away for 16 * 60 = 960 frames and is there after 180 more. Cancelling it
    /// lets the search go on; at the second prompt 3D is chosen and stored as 0.
    /// </summary>
    [Fact]
    public void Failed_floor_detection_offers_3D_and_the_choice_is_stored()
    {
        ChooseAr();
        Run("Fight(ditch_hound)");
        Game.ClickWhenShown(Game.UntilWindow<CombatPreparationWindow>().Controller.FightButton);
        var ui = LookAtTheSky();
        Assert.Equal(NotTrackingReason.InsufficientFeatures, Assert.Single(ui.ProblemTips, tip => tip.Shown).Reason);
        Game.Frames(16 * 60);
        Assert.False(ui.SwitchPrompt.ActiveSelf);
        Game.Frames(3 * 60);

        Game.Click(ui.CancelButton);
        LookAtTheSky();
        Game.ClickWhenShown(ui.SwitchButton);
        Game.UntilFight();
        Assert.False(State.InAR);
        Assert.Equal(0, Preferences.GetInt(EnviroSettings.AR_MODE_KEY));
        Assert.Empty(Game.Problems);
    }

    /// <summary>
    /// Waits 2400 frames, more than twice the 1140 after which a fight has offered 3D. Escape
    /// closes only the help, so the search goes on.
    /// </summary>
    [Fact]
    public void Presentation_does_not_offer_3D_and_can_be_closed_during_detection()
    {
        ChooseAr();
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        var ui = LookAtTheSky();
        Game.Frames(40 * 60);
        Assert.False(ui.SwitchPrompt.ActiveSelf);

        Game.Click(ui.HelpButton);
        Game.Press(Key.Escape);
        Assert.True(IsSearching);
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Shadow_direction_follows_the_real_sun_in_every_heading()
    {
        Game.Until(() =>
        {
            if (Game.Get<SunPosition>()().X > 1)
                return true;
            Game.SkipTime(TimeSpan.FromHours(4));
            return false;
        });
        Game.Until(() => Game.IsListening);
        ChooseAr();
        ShadowProjectorCreated? shadow = null;
        Game.Signals.Subscribe<ShadowProjectorCreated>(created => shadow = created);
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        Game.Until(() => IsSearching);
        // Turns the camera aside first, so that the shadow is checked in a heading other than the
        // one at the start.
        Hold(Key.A, 70);
        Game.Until(() => shadow is not null);

        // A shadow points away from the sun, hence the 180 degrees; subtracting the heading of the
        // scene turns the compass direction into one of the scene.
        var awayFromSun = Angles.Direction(Game.Get<SunPosition>()().Y + 180 - SimulatedArDevice.SceneHeading);
        Assert.InRange(Angles.Between(shadow!.ShadowGO.Transform.Forward with { Y = 0 }, awayFromSun), 0, 1.5f);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Light_estimation_applies_only_if_enabled(int isOn)
    {
        ChooseAr();
        Run($"ArLightEstimation({isOn})");
        Graphs.StartPresentation(new PresentedMonster("mossjaw"));
        Game.Until(() => IsSearching);
        // With the light set to 0, it can only shine again two frames later if the estimation has
        // written it.
        Find<ArLightManager>()!.MainLight.Intensity = 0;
        Game.Frames(2);
        Assert.Equal(isOn == 1, Find<ArLightManager>()!.MainLight.Intensity > 0);
    }

    /// <summary>
    /// Without force, the refusal leads to a 3D presentation that has to be ended, and 0 is stored.
    /// With force, the game goes back to the map without a surrender and the stored choice stays 1.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Refused_camera_switches_to_3D_or_returns_to_the_map_if_AR_is_forced(bool isForced)
    {
        ChooseAr();
        ((PermissionProvider)Game.Get<IPermissionProvider>()).SetPermissionState(PermissionState.Denied);
        Start(g =>
        {
            var subject = Out.Of<IPresentationData>(new PresentedMonster("mossjaw"));
            g.Enter(subject, "meadow", forceAr: isForced).Present(subject);
        });
        Game.UntilWindow<PermissionPopupTemplate>();
        Game.Press(Key.Escape);

        if (!isForced)
        {
            Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic);
            Assert.False(State.InAR);
            Game.Frames(120);
            Game.Surrender();
        }

        Game.UntilBackOnMap();
        Assert.Equal(isForced ? 1 : 0, Preferences.GetInt(EnviroSettings.AR_MODE_KEY));
        Assert.Equal(0, Find<WindowsManager>()!.GetOpenedWindowsCount());
    }

    /// <summary>
    /// Each change of SimulatesAr is followed by StartAgain, so that the new run begins with it. AR
    /// stays off even though the graph forces it and the stored choice asks for it.
    /// </summary>
    [Fact]
    public void Device_without_AR_ignores_what_one_with_AR_has_stored()
    {
        ChooseAr();
        Game.SimulatesAr = false;
        StartAgain();
        Assert.False(State.IsArAvailable);
        Start(g =>
        {
            var subject = Out.Of<IPresentationData>(new PresentedMonster("mossjaw"));
            g.Enter(subject, "meadow", forceAr: true).Present(subject);
        });
        Game.Until(() => Game.Get<EnviroMechanicModule>().HasMechanic);
        Game.Frames(120);
        Assert.Equal((false, false, false), (State.InAR, State.ForcedAr, Toggle.Object.ActiveSelf));
        Game.Surrender();
        Game.UntilBackOnMap();

        Game.SimulatesAr = true;
        StartAgain();
        Assert.True(State.IsArAvailable);
    }

    private T? Find<T>()
        where T : Component => Game.Host.Scenes.Find<T>();

    private void ChooseAr()
    {
        Preferences.SaveKey(EnviroSettings.AR_MODE_KEY, true);
        // Marks the tutorial as seen, which would otherwise come before the search.
        Preferences.SaveKey(PlaneDetection.AR_TUTORIAL_DATA_CONTROLLER_KEY, "1");
    }

    /// <summary>
    /// Looking up keeps the floor out of view, so the search does not succeed. Something that
    /// starts the detection has to come before the call, as it waits for that first.
    /// </summary>
    private ARStateUI LookAtTheSky()
    {
        Game.Until(() => IsSearching);
        Hold(Key.W, 120);
        return Find<ARStateUI>()!;
    }

    private void Hold(Key key, int frames)
    {
        Game.Host.Input.PressKey(key);
        Game.Frames(frames);
        Game.Host.Input.ReleaseKey(key);
    }
}
