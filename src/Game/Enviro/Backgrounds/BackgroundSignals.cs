namespace MorvaneWorld.Enviro;

/// <summary>Starts the loaded background's audio for its time of day and weather.</summary>
public sealed record PlayBackgroundAudioSignal;

/// <summary>Sets the ambient brightness for shaders. Ignored in AR, where it is measured.</summary>
public sealed record SetNonAREstimatedBrightness(float Value) : SimpleSignal<float>(Value);

/// <summary>Sets the actor that casts the ground shadow. Spawned props are attached to it.</summary>
public sealed record SetShadowProjectorTargetSignal(
    Transform Target,
    float ProjectorSize = SetShadowProjectorTargetSignal.PROJECTOR_DEFAULT_SIZE,
    float ProjectorDistance = SetShadowProjectorTargetSignal.PROJECTOR_DEFAULT_DISTANCE)
{
    public const float PROJECTOR_DEFAULT_SIZE = 4;
    public const float PROJECTOR_DEFAULT_DISTANCE = 5;
}

/// <summary>Fired when the actor's renderers have changed.</summary>
public sealed record RefreshShadowSignal;

/// <param name="ShadowGO">Deactivate it to hide the shadow. Its forward axis is the light's direction.</param>
public sealed record ShadowProjectorCreated(SceneObject ShadowGO, SceneObject ParentModelGO, float Distance);

/// <summary>Fired when the scene of a background is missing or invalid. Nothing is loaded then.</summary>
public sealed record BackgroundLoadFailed(string SceneName);

/// <summary>Fired when a developer forces this background for all 3D encounters.</summary>
public sealed record ChangeForcedBackgroundSignal(string SceneName);
