using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>Settings of the player's look and sound on the map.</summary>
/// <param name="PlayerPrefab">The avatar; carries a <see cref="PlayerParts"/>.</param>
/// <param name="RangeIndicatorPrefab">The ring on the ground; carries a <see cref="PlayerRangeIndicator"/>.</param>
public sealed record PlayerSettings(Template PlayerPrefab, Template RangeIndicatorPrefab)
{
    /// <summary>Clips, by the names of the clips that they replace.</summary>
    public IReadOnlyDictionary<string, Clip> MaleAnimator { get; init; } = new Dictionary<string, Clip>();

    public IReadOnlyDictionary<string, Clip> FemaleAnimator { get; init; } = new Dictionary<string, Clip>();

    public ColorGradingSettings MapColorGrading { get; init; } = new(new ColorGradingSet());

    public ColorGradingSettings MorvaneSensesColorGrading { get; init; } = new(new ColorGradingSet());

    /// <summary>Address of the effect that covers the switch between walking and riding.</summary>
    public string LocomotionTypeChangeVfxPath { get; init; } = "";

    // Water

    /// <summary>The radius in tens of metres.</summary>
    public float WaterCheckRadius { get; init; } = 2;

    /// <summary>Fixed steps between two checks.</summary>
    public int PlayerModuleFrequency { get; init; } = 150;

    // Sound; durations in seconds

    public float MorvaneSensesSnapshotTransitionDuration { get; init; } = 0.25f;

    public float DefaultAmbientMusicVolume { get; init; } = 1;

    public float MutedAmbientMusicVolume { get; init; } = 0.5f;

    public float ExtraMuteAmbientMusicVolume { get; init; } = 0.3f;

    public float AmbienceMuteDuration { get; init; } = 3;

    public float MusicMuteDuration { get; init; } = 3;

    public float MapInteractionsMuteDuration { get; init; } = 1;

    public float ExtraMuteAmbientMusicDuration { get; init; } = 0.5f;

    public float BottomMenuOpenVolume { get; init; } = 0.5f;

    public float BottomMenuVolumeChangeDuration { get; init; } = 0.5f;

    // Walking

    /// <summary>Radians per second.</summary>
    public float RotationSpeedFactor { get; init; } = 2;

    /// <summary>Distance from the target at which the avatar stops.</summary>
    public float MinDistanceStop { get; init; } = 1;

    public float GyroAccelerationMultiplier { get; init; } = 10;

    /// <summary>Distance beyond which the avatar teleports.</summary>
    public float MinDistanceToTeleportOnTap { get; init; } = 200;

    public float TowardsMovementScalar { get; init; } = -1;

    public float TowardsMovementPowerFactor { get; init; } = 1.25f;

    /// <summary>Minimum distance per frame, at 60 frames per second, while the player moves.</summary>
    public float MinStep { get; init; } = 0.01f;

    /// <summary>The same after they have stopped.</summary>
    public float MinFinishStep { get; init; } = 0.01f;

    /// <summary>Speed of the walk animation per world unit between the avatar and its target.</summary>
    public float AnimationSpeedFactor { get; init; } = 1;

    /// <summary>How quickly the walk animation follows a change of speed; a share of the difference per second.</summary>
    public float AnimationResponse { get; init; } = 1;

    // Riding

    public float HumanHorseSwitchCooldown { get; init; } = 2;

    public float HumanHorseSwitchInitialCooldown { get; init; } = 5;

    public float MinSpeedToActivateHorse { get; init; } = 5.74f;

    public int MinTicksToGoToHumanLocomotion { get; init; } = 180;

    public int MinTicksToGoToHorseLocomotion { get; init; } = 180;

    public float SpawnVfxDestructionDelay { get; init; } = 2;

    public Vector3 SpawnVfxScale { get; init; } = new(30);

    public float LocomotionChangeAnimationDelay { get; init; } = 0.5f;

    public Vector3 NormalPlayerScale { get; init; } = new(15);

    public Vector3 MountedPlayerScale { get; init; } = new(10);
}
