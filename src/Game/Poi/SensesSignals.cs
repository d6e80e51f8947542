using MorvaneWorld.Data;

namespace MorvaneWorld.Poi;

public sealed record ToggleTutorialModeSignal(bool InTutorial);

/// <summary>Whether senses mode may be entered.</summary>
public sealed record ToggleMorvaneSensesUsabilitySignal(bool IsUsable);

/// <summary>The map has switched to senses mode, or back.</summary>
/// <param name="EnableBlend">The camera glides over instead of cutting.</param>
public readonly record struct MorvaneSensesToggledSignal(bool IsEnabled, bool EnableBlend);

/// <summary>A request to enter senses mode was accepted; the switch follows.</summary>
public sealed record MedallionPressAcceptedSignal;

public sealed record ToggleCloudsSignal(bool Enable);

public sealed record SetMorvaneSensesFilterSignal(RaritySettings SelectedFilter);

/// <summary>The player has drunk a senses potion.</summary>
public sealed record TryDetectMonstersSignal(SensesPotion UsedPotion);

/// <summary>The server has revealed these monsters: the wave starts.</summary>
public sealed record DetectMonstersSignal(IReadOnlyList<long> MonstersToDetect);

/// <param name="Ttl">The Unix second at which the thing expires; 0 for never.</param>
public sealed record ShowMorvaneSensesTooltipSignal(long InstanceId, string Title, string Subtitle, long Ttl);

public sealed record HideMorvaneSensesTooltipSignal;

/// <summary>A quest plate or the circle of a hunt is shown in senses mode.</summary>
public sealed record SensesQuestPlateCreatedSignal(Transform PlateTransform, bool IsQuestGiver);
