namespace MorvaneWorld.Poi;

public sealed record ToggleTutorialModeSignal(bool InTutorial);

/// <summary>Enables or disables senses mode.</summary>
public sealed record ToggleMorvaneSensesUsabilitySignal(bool IsUsable);

/// <summary>Fired when the map has switched to or from senses mode.</summary>
/// <param name="EnableBlend">Whether the camera moves smoothly instead of cutting.</param>
public readonly record struct MorvaneSensesToggledSignal(bool IsEnabled, bool EnableBlend);

/// <summary>Fired when a request to enter senses mode was accepted, before the switch.</summary>
public sealed record MedallionPressAcceptedSignal;

public sealed record ToggleCloudsSignal(bool Enable);

public sealed record SetMorvaneSensesFilterSignal(RaritySettings SelectedFilter);

/// <summary>Fired when the player has used a senses potion.</summary>
public sealed record TryDetectMonstersSignal(SensesPotion UsedPotion);

/// <summary>Fired when the server has revealed these monsters. Starts the wave.</summary>
public sealed record DetectMonstersSignal(IReadOnlyList<long> MonstersToDetect);

/// <param name="Ttl">Expiry time in Unix seconds; 0 for never.</param>
public sealed record ShowMorvaneSensesTooltipSignal(long InstanceId, string Title, string Subtitle, long Ttl);

public sealed record HideMorvaneSensesTooltipSignal;

/// <summary>Fired when a quest plate or the circle of a hunt is shown in senses mode.</summary>
public sealed record SensesQuestPlateCreatedSignal(Transform PlateTransform, bool IsQuestGiver);
