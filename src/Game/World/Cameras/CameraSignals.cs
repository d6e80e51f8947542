namespace MorvaneWorld.World;

public sealed record CameraModeChanged(CameraModule.Mode CameraMode);

/// <summary>Fired when the map is shown, or hidden by a panel.</summary>
public sealed record MapToggled(bool IsOn);

/// <summary>Requests to activate or leave senses mode.</summary>
public sealed record MedallionPressedSignal(bool IsEnabled);

/// <summary>Moves the camera towards a point while the screen fades to black.</summary>
/// <param name="Target">The world's origin only fades, without movement.</param>
public sealed record SlideAndFadeSignal(Vector3 Target, Action OnFaded);

public sealed record CameraShake(float Delay, float Intensity);

/// <summary>Requests the camera effect of a parry: a short reduction of the field of view.</summary>
public sealed record PlayParryEffect;

public sealed record ToggleCombatPreparationCameraSignal(bool IsEnabled, Transform? TargetTransform);
