using MorvaneWorld.Core;

namespace MorvaneWorld.Enviro;

/// <summary>Starts the soundscape of the loaded background, for its hour and weather.</summary>
public sealed record PlayBackgroundAudioSignal;

/// <summary>How bright shaders take the surroundings to be. Ignored in AR, where it is measured.</summary>
public sealed record SetNonAREstimatedBrightness(float Value) : SimpleSignal<float>(Value);

/// <summary>Gives this actor the ground shadow; spawned props move to it.</summary>
public sealed record SetShadowProjectorTargetSignal(
    Transform Target,
    float ProjectorSize = SetShadowProjectorTargetSignal.PROJECTOR_DEFAULT_SIZE,
    float ProjectorDistance = SetShadowProjectorTargetSignal.PROJECTOR_DEFAULT_DISTANCE)
{
    public const float PROJECTOR_DEFAULT_SIZE = 4;
    public const float PROJECTOR_DEFAULT_DISTANCE = 5;
}

/// <summary>The actor's renderers have changed.</summary>
public sealed record RefreshShadowSignal;

/// <param name="ShadowGO">Deactivate it to hide the shadow. Its forward axis is the direction of the light.</param>
public sealed record ShadowProjectorCreated(SceneObject ShadowGO, SceneObject ParentModelGO, float Distance);

/// <summary>The scene of a background is missing or broken; nothing is loaded.</summary>
public sealed record BackgroundLoadFailed(string SceneName);

/// <summary>A developer wants this background for all 3D encounters.</summary>
public sealed record ChangeForcedBackgroundSignal(string SceneName);
