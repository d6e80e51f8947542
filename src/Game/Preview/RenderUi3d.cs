using System.Collections;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Preview;

/// <summary>A 3D model inside a window, loaded by its address, with an optional button that shows it in AR.</summary>
public sealed class RenderUi3d : Component
{
    /// <summary>One frame for the animator to pose the model, and one for the camera to render it.</summary>
    private const int FramesForStill = 3;

    [Inject] private UnifiedLinkFactory links = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private IARState arState = null!;
    private UnifiedAddressableLink<Template>? modelLink;
    private FxControllerRunner? effects;
    private Routine? loading;

    public event Action? ArButtonClick;

    public required IModelStage Stage { get; init; }

    /// <summary>Only shown on devices with AR.</summary>
    public Button? ArButton { get; init; }

    /// <summary>Renders the model only once instead of in every frame.</summary>
    public bool IsStill { get; init; }

    /// <summary>False when the image is ready, or the model has failed to load.</summary>
    public bool IsLoading => loading is not null;

    public bool HasModel => effects is not null;

    public void LoadMonster(Monster monster) =>
        LoadModelForPreview(AssetsPaths.GetMonsterPresentationPrefabPath_HQ(monster.Slug), enableSounds: false);

    /// <param name="tilt">Degrees. The player still turns the model about the upright axis.</param>
    public void LoadModelForPreview(string modelPath, bool enableSounds, Vector3 tilt = default)
    {
        CleanUp();
        modelLink = links.Create<Template>(this, modelPath);
        modelLink.LoadAsset(template =>
        {
            effects = new FxControllerRunner(Stage.Show(tilt == default ? template : () => Tilted(template(), tilt)), signalBus);
            ToggleAudio(enableSounds);
        });
        loading = RoutineRunner.PlayRoutine(WaitForPicture(modelLink));
    }

    public void ToggleAudio(bool isEnabled) => effects?.ToggleAudio(isEnabled);

    public void CleanUp()
    {
        loading?.Stop();
        loading = null;
        Stage.Clear();
        ReleaseModel();
    }

    protected override void OnCreated() => ArButton?.OnClick(() => ArButtonClick?.Invoke());

    protected override void OnEnabled() => ArButton?.Object.ActiveSelf = arState.IsArAvailable;

    protected override void OnDestroyed() => CleanUp();

    private static SceneObject Tilted(SceneObject model, Vector3 tilt)
    {
        var holder = new SceneObject(model.Name);
        model.Transform.SetParent(holder.Transform, keepWorldPose: false);
        model.Transform.LocalEulerAngles = tilt;
        model.Transform.LocalPosition = -model.PoseBounds().Center;
        return holder;
    }

    private IEnumerator WaitForPicture(UnifiedAddressableLink<Template> link)
    {
        do
        {
            yield return null;
        }
        while (link.LoadingInProgress);

        if (IsStill)
        {
            for (var frame = 0; frame < FramesForStill; frame++)
                yield return null;
            Stage.Freeze();
            ReleaseModel();
        }

        loading = null;
    }

    private void ReleaseModel()
    {
        effects?.Cleanup();
        modelLink?.ReleaseAsset();
        effects = null;
        modelLink = null;
    }
}
