/*
 * Shows one model, a monster or a character depending on the given data, in front of the current
 * camera. Load requests the model and its settings, which arrive through callbacks. Prepare needs
 * both before it places and reveals the model, and Start then plays the pose, or ends the mechanic
 * if either is missing. Tick turns clicks on the model into a taunt. Cleanup, which Interrupt
 * shares, destroys the model and releases the assets.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <summary>
/// Shows a monster or character in front of the camera. A click plays its taunt. It ends by itself only at its start, if the model or
/// settings are missing.
/// </summary>
public sealed class Presentation(
    IPresentationData data,
    ICameraSource cameras,
    UnifiedLinkFactory links,
    IGameSettingsProvider gameSettings,
    IInputController input,
    Container container,
    SignalBus signalBus) : EnviroMechanic, ITickableMechanic
{
    private const float MaxClickDistance = 3000;

    private Action? releaseAssets;
    private SceneObject? model;
    private CharacterSettings? settings;
    private FxControllerRunner? effects;

    public override EnviroMechanicType Type => EnviroMechanicType.Presentation;

    public override bool ShouldPlayMusic => false;

    public override bool IsEpic => false;

    /// <summary>Null before loading and after the end.</summary>
    public SceneObject? Model => model;

    public override void Load()
    {
        if (data.PresentationType == Presentationtype.Monster)
        {
            Load<Template>(AssetsPaths.GetMonsterPrefabPath_HQ(data.Slug), CreateModel);
            Load<MonsterSettings>(AssetsPaths.GetMonsterSettingsPath(data.Slug), loaded => settings = loaded);
            return;
        }

        // The listing must arrive first, because it holds the addresses of the character's model
        // and settings. A slug that is not listed loads nothing more, so Start ends the mechanic.
        Load<DialogNpcsListing>(AssetsPaths.DialogNpcsListingPath, listing =>
        {
            if (listing.GetDataForSlug(data.Slug) is not { } npc)
                return;
            Load<Template>(npc.PrefabPath, CreateModel);
            Load<CharacterSettings>(npc.SettingsPath, loaded => settings = loaded);
        });
    }

    public override void Prepare(Vector3 startPosition)
    {
        if (model is null || settings is null)
            return;

        // Placed in front of the camera in 3D too, instead of at a position of the scene.
        var camera = cameras.CurrentCamera;
        var position = CameraTrackingHelper.GetCharacterPositionWithOffset(inAr: true, camera, startPosition, model, settings, null);
        model.Transform.Position = position;
        // Dropping the height turns the model around the vertical axis only, so it stays upright.
        // Directly above or below the camera no direction is left, and the rotation is not
        // changed.
        if ((camera.Transform.Position - position) with { Y = 0 } is var toCamera && toCamera != Vector3.Zero)
            model.Transform.Rotation = Rotation.Look(toCamera);
        // Inactive renderers are included because CreateModel switched the model off, and it is
        // still off here.
        foreach (var skin in model.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            skin.ReceivesShadow = gameSettings.QualityTier().SelfShadows;

        model.ActiveSelf = true;
        effects = new FxControllerRunner(model, signalBus);
        model.GetComponent<IPresentableActor>()?.Present(camera.Transform, settings.PresentationProps);
        signalBus.SafeFire(new EnviroActorSpawned(position));
    }

    public override void Start()
    {
        if (model is null || settings is null)
        {
            Log.Warning($"\"{data.Slug}\" cannot be presented: its model or its settings are missing.");
            End();
            return;
        }

        var pose = data.PresentationType == Presentationtype.Monster ? AnimatorHashes.Engage : AnimatorHashes.IdleNpc;
        model.GetComponentInChildren<Animator>()?.Play(pose);
        signalBus.SafeFire(new SetShadowProjectorTargetSignal(model.Transform, settings.ShadowSize, settings.ShadowDistance));
    }

    public void Tick()
    {
        if (model is null || !input.PointerPressed)
            return;
        var ray = cameras.CurrentCamera.ScreenToRay(input.PointerPosition.AsVector2());
        // Hits are compared by their root, so a collider anywhere below the model counts, provided
        // that the model itself has no parent. All hits are searched, so an object in front does
        // not block the click.
        if (Host.Current.Physics.RaycastAll(ray, MaxClickDistance).Exists(hit => hit.Object.Transform.Root == model.Transform))
            model.GetComponentInChildren<Animator>()?.SetTrigger(AnimatorHashes.Taunt);
    }

    public override void Interrupt() => Cleanup();

    public override void Cleanup()
    {
        // The model is destroyed before its assets are released. The fields then become null, so a
        // repeated call skips these steps, as does a call before Load.
        End();
        effects?.Cleanup();
        model?.Destroy();
        releaseAssets?.Invoke();
        effects = null;
        model = null;
        releaseAssets = null;
    }

    private void Load<T>(string address, Action<T> onLoaded)
        where T : class
    {
        var link = links.Create<T>(this, address);
        // Registered before loading starts, so Cleanup also releases an asset that has not arrived
        // yet. Each requested asset adds one such call.
        releaseAssets += () => link.ReleaseAsset();
        link.LoadAsset(onLoaded);
    }

    private void CreateModel(Template template)
    {
        model = template.Copy(container: container);
        // Stays hidden until Prepare has placed it, so that it is not seen at the wrong position.
        model.ActiveSelf = false;
    }
}
