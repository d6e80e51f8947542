/*
 * Wraps a spawned character model so that a dialogue can hide, place, turn and retire it. The
 * constructor collects the renderers and, if the model has a keeper, prepares gaze, blinking and
 * voice. DialogNPCSpawner sets the position before the look-at target, because the turn is
 * computed from where the body stands.
 */
namespace MorvaneWorld.Dialogues;

/// <summary>A spawned character of a dialogue.</summary>
public sealed class DialogActor
{
    /// <summary>The visibility of renderers with this tag is controlled by clips.</summary>
    public const string PROP_TAG = "DialogProp";

    private readonly List<Renderer> renderers;
    private SceneObject? lookAtTarget;

    public DialogActor(SceneObject model, MixerGroup? voiceGroup)
    {
        DialogActorModel = model;
        ARTarget = (model.FindByTag(LookAtHelper.LOOK_AT_BONE_TAG) ?? model).Transform;
        Keeper = model.GetComponent<DialogActorReferencesKeeper>();
        // Collected once, so renderers added later are not switched by SetMeshRenderersActive.
        renderers = model.GetComponentsInChildren<Renderer>(includeInactive: true);
        if (Keeper is null)
            return;
        // Records the reference directions and rest rotations before the system is deactivated.
        Keeper.LookAtHub.InitializeLookAtSystem();
        Keeper.LookAtHub.SetLookAtSystemActive(false);
        Keeper.EyeController.BlinksByItself = false;
        Keeper.AudioSource.Group = voiceGroup;
    }

    public SceneObject DialogActorModel { get; }

    public Transform ARTarget { get; }

    public DialogActorReferencesKeeper? Keeper { get; }

    public static MixerGroup? VoiceGroup => Host.Current.Sound.FindGroup("Affair VO");

    public void SetMeshRenderersActive(bool active)
    {
        // Tagged props are disabled in both cases, so showing the character does not reveal them.
        foreach (var renderer in renderers)
            renderer.Enabled = active && renderer.Object.Tag != PROP_TAG;
    }

    public void SetPosition(Vector3 position) => DialogActorModel.Transform.Position = position;

    public void SetRotation(Vector3 eulerAngles) => DialogActorModel.Transform.EulerAngles = eulerAngles;

    /// <summary>Turns the body towards the target. Head and eyes keep following it.</summary>
    public void SetMainLookAtTarget(Transform target, Vector3 targetOffset)
    {
        var body = DialogActorModel.Transform;
        // Changes only the yaw. Without a horizontal distance there is no direction to face, so
        // the rotation stays.
        if ((target.Position - body.Position).Flat() is var way && way != Vector3.Zero)
            SetRotation(body.EulerAngles with { Y = Angles.Yaw(Rotation.Look(way)) });
        lookAtTarget ??= new SceneObject("look_at_target");
        // The offset is local to the target, so the point moves and turns with it.
        lookAtTarget.Transform.SetParent(target, keepWorldPose: false);
        lookAtTarget.Transform.LocalPosition = targetOffset;
        Keeper?.LookAtHub.MainTarget = lookAtTarget.Transform;
        Keeper?.LookAtHub.FocusOnTheTarget(lookAtTarget.Transform);
    }

    /// <summary>Does not destroy the model, which belongs to the spawner.</summary>
    public void CleanUp()
    {
        DialogActorModel.ActiveSelf = false;
        // This object is a child of the target, so destroying the model would not remove it.
        lookAtTarget?.Destroy();
        lookAtTarget = null;
    }
}
