using MorvaneWorld.Encounter;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Dialogues;

/// <summary>Loads, places and releases one character of a dialogue.</summary>
public sealed class DialogNPCSpawner(
    string slug,
    DialogNpcsListing listing,
    UnifiedLinkFactory links,
    ICameraSource cameras,
    IGameSettingsProvider gameSettings,
    Container container,
    SignalBus signalBus)
{
    private Action? releaseAssets;
    private FxControllerRunner? fxControllerRunner;

    /// <summary>The listing's fallback character if the slug is unknown or not configured.</summary>
    public DialogNpcListingData Npc { get; } = listing.GetDataForSlug(slug) is { Configured: true } known ? known : listing.Fallback;

    public CharacterSettings? ActorSettings { get; private set; }

    public SceneObject? ActorModel { get; private set; }

    public DialogActor? Actor { get; private set; }

    public bool IsLoaded => ActorModel is not null && ActorSettings is not null;

    public void Load()
    {
        Load<CharacterSettings>(Npc.SettingsPath, settings => ActorSettings = settings);
        Load<Template>(Npc.PrefabPath, template =>
        {
            ActorModel = template.Copy(container: container);
            ActorModel.GetComponent<Animator>()?.Enabled = false;
            // Created before the props are loaded, because their renderers must not be included. Also hides the model until it has been
            // positioned.
            Actor = new DialogActor(ActorModel, DialogActor.VoiceGroup);
            Actor.SetMeshRenderersActive(false);
            ActorModel.GetComponent<PropHub>()?.Initialize();
        });
    }

    /// <param name="bodyTurn">Rotation of the body away from the camera, in degrees.</param>
    public void Prepare(Vector3 position, float bodyTurn)
    {
        fxControllerRunner = new FxControllerRunner(ActorModel!, signalBus);
        Actor!.SetPosition(position);
        Actor.SetMainLookAtTarget(cameras.CurrentCamera.Transform, ActorSettings!.LookAtOffset);
        ActorModel!.Transform.Rotate(new(0, bodyTurn, 0));
        foreach (var skin in ActorModel.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
            skin.ReceivesShadow = gameSettings.QualityTier().SelfShadows;
    }

    public void Cleanup()
    {
        fxControllerRunner?.Cleanup();
        ActorModel?.GetComponent<PropHub>()?.CleanUp();
        Actor?.CleanUp();
        ActorModel?.Destroy();
        releaseAssets?.Invoke();
        fxControllerRunner = null;
        Actor = null;
        ActorModel = null;
        releaseAssets = null;
    }

    private void Load<T>(string address, Action<T> onLoaded)
        where T : class
    {
        var link = links.Create<T>(this, address);
        releaseAssets += link.ReleaseAsset;
        link.LoadAsset(onLoaded);
    }
}
