namespace MorvaneWorld.World;

public sealed record CameraModeChanged(CameraModule.Mode CameraMode);

/// <summary>Whether the player sees the map, or a panel covers it.</summary>
public sealed record MapToggled(bool IsOn);

/// <summary>The player wants to use their senses, or to leave them.</summary>
public sealed record MedallionPressedSignal(bool IsEnabled);

/// <summary>Goes towards a point while the picture goes dark.</summary>
/// <param name="Target">The world's middle itself = only go dark.</param>
public sealed record SlideAndFadeSignal(Vector3 Target, Action OnFaded);

public sealed record CameraShake(float Delay, float Intensity);

/// <summary>The player has turned a blow away: the view tightens for a moment.</summary>
public sealed record PlayParryEffect;

public sealed record ToggleCombatPreparationCameraSignal(bool IsEnabled, Transform? TargetTransform);
