/*
 * Runs one investigation as an enviro mechanic, from loading its assets to releasing them. Load
 * fetches the dialogue panel and then the template, from which CreateModel builds a hidden copy
 * with a director on it. Prepare places and shows that copy, and Start hooks the director's end up
 * to End. Both first check that the director is running, because the load can fail or the graph
 * can end before they are called. Cleanup undoes all of this and sets the shared fields back to
 * null.
 */
using MorvaneWorld.Dialogues;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.World;

namespace MorvaneWorld.Investigations;

/// <param name="Facts">Provides and stores facts, which are the investigation's only result.</param>
public sealed record InvestigationRequest(string Slug, IFactBasedGraph Facts);

/// <summary>The enviro mechanic for one investigation. If the template or the panel fails to load, it ends when it is started.</summary>
public sealed class Investigation(
    InvestigationRequest request,
    [Id(DialogPanel.LoaderId)] GUIObjectLoader uiLoader,
    CacheableAddressablesLinkFactory links,
    IARState arState,
    ICameraSource cameras,
    WeatherModule weather,
    FadeController fade,
    Container container,
    SignalBus signalBus) : DialogMechanic
{
    private CacheableAddressablesLink<Template>? modelLink;
    private SceneObject? model;
    private InvestigationDirector? director;
    private FxControllerRunner? effects;
    private IDisposable? shadowSubscription;

    public override EnviroMechanicType Type => EnviroMechanicType.Investigation;

    public override bool ShouldPlayMusic => false;

    public override bool IsEpic => false;

    /// <summary>The caller must wait until all assets have been loaded or have failed.</summary>
    public override void Load() => uiLoader.LoadObject(
        () =>
        {
            // The panel must exist before the template is requested, because CreateModel passes it
            // on to the director.
            var panel = uiLoader.GUIObject!.GetComponentInChildren<DialogPanel>(includeInactive: true)!;
            modelLink = links.Create<Template>(this, AssetsPaths.GetInvestigationPath(request.Slug));
            // CreateModel can stop halfway with the model already set, so later steps test the
            // director's IsRunning, which becomes true only near the end of its Initialize.
            modelLink.LoadAsset(template => Guard.Run(() => CreateModel(template, panel), $"building the investigation {request.Slug}"));
        },
        null);

    public override void Prepare(Vector3 startPosition)
    {
        // A running director also guarantees that the model is set, because CreateModel assigns
        // the model first.
        if (director is not { IsRunning: true })
            return;
        var config = model!.Require<InvestigationConfig>();
        var ground = model.GetComponentInChildren<InvestigationGroundDummy>(true);
        if (arState.InAR)
        {
            PlaceBeforeCamera(config, startPosition.Y);
            config.MixingCamera.Object.ActiveSelf = false;
            ground?.Object.ActiveSelf = false;
        }
        else
        {
            ground?.UpdateMaterials(weather.CurrentWeatherConditions?.Weather ?? default);
        }

        // Read after the placement above, so in AR this is the position before the camera.
        signalBus.SafeFire(new EnviroActorSpawned(model.Transform.Position));
        model.ActiveSelf = true;
        model.GetComponent<PropHub>()?.Initialize();
        SkipCameraBlend();
    }

    public override void Start()
    {
        if (fade.IsCovering)
            fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
        // HasEnded has no subscriber until the end of this method, so an investigation that has
        // already ended must be ended here.
        if (director is not { IsRunning: true })
        {
            Log.Warning($"The investigation \"{request.Slug}\" is skipped: it failed to load, or ended while it was loading.");
            End();
            return;
        }

        var config = model!.Require<InvestigationConfig>();
        signalBus.SafeFire(new PlayBackgroundAudioSignal());
        signalBus.SafeFire(new SetNonAREstimatedBrightness(config.EstimatedBrightness));
        // Subscribed before the target signal below is fired, so that a projector created in
        // response to it is not missed.
        shadowSubscription = signalBus.Subscribe<ShadowProjectorCreated>(
            shadow => config.DrawTargetObject = shadow.ShadowGO.GetComponent<ShadowProjector>());
        signalBus.SafeFire(
            new SetShadowProjectorTargetSignal(config.ShadowTargetTransform, config.ShadowProjectorSize, config.ShadowProjectorDistance));
        PauseWhileHidden(signalBus);
        director.HasEnded += End;
    }

    public override void Interrupt() => Cleanup();

    /// <summary>
    /// Works after a partial load, because missing parts are skipped. The director is cleaned up
    /// before the model is destroyed, since it still uses the config and graph of the model. Its
    /// CleanUp does not raise HasEnded, so End is not called from here. The template is released
    /// after its copy is gone.
    /// </summary>
    public override void Cleanup()
    {
        shadowSubscription?.Dispose();
        StopWatching();
        effects?.Cleanup();
        director?.CleanUp();
        if (model is not null)
        {
            model.GetComponent<PropHub>()?.CleanUp();
            model.ActiveSelf = false;
            model.Destroy();
            SkipCameraBlend();
        }

        modelLink?.ReleaseAsset();
        uiLoader.UnloadObject();
        shadowSubscription = null;
        effects = null;
        director = null;
        model = null;
        modelLink = null;
    }

    protected override void SetPaused(bool isPaused) => director?.SetPaused(isPaused);

    private void CreateModel(Template template, DialogPanel panel)
    {
        model = template.Copy(container: container);
        // Hidden until Prepare has placed it.
        model.ActiveSelf = false;
        effects = new FxControllerRunner(model, signalBus);
        // The field is assigned before Initialize runs, so that Cleanup can still reach the
        // director if Initialize throws.
        director = arState.InAR
            ? container.AddComponent<InvestigationDirector>(model)
            : container.AddComponent<InvestigationGameWorldDirector>(model);
        director.Initialize(request.Facts, panel);
    }

    private void PlaceBeforeCamera(InvestigationConfig config, float groundHeight)
    {
        var eye = cameras.CurrentCamera.Transform;
        var ahead = eye.Forward with { Y = 0 };
        config.Transform.Position = eye.Position with { Y = groundHeight } + ahead * config.InARDistance;
        // The direction is zero when the camera looks straight up or down; the root then keeps its
        // rotation. Otherwise its z axis points back at the viewer, and the half turn of the set
        // below makes the set's own z axis point away again.
        if (ahead != Vector3.Zero)
            config.Transform.Rotation = Rotation.Look(-ahead);
        // Scenes are designed for a viewer who looks along the z axis.
        config.Set.LocalRotation = Rotation.Euler(0, 180, 0);
        // Moves the set so that its centre lands on the root. For a centre of (1, 0, 2), the half
        // turn gives (-1, 0, -2), so the set is shifted by (1, 0, 2) and the two cancel out.
        config.Set.LocalPosition = -Vector3.Transform(config.SetCenter, config.Set.LocalRotation);
    }

    /// <summary>Enabling the component again prevents a transition between the cameras.</summary>
    private void SkipCameraBlend()
    {
        // A brain that is already disabled is left alone, because the steps below would switch it
        // on.
        if (cameras.CurrentCamera.GetComponent<CameraBrain>() is not { Enabled: true } brain)
            return;
        brain.Enabled = false;
        brain.Enabled = true;
    }
}
