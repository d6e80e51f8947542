using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

// The course of the fight

/// <summary>The monster's entrance is over and the player may act.</summary>
public sealed record OnPlayerEngaged;

public sealed record EnemyDefeated;

public sealed record PlayerDefeated;

/// <summary>The player has been idle for a while.</summary>
public sealed record FightHelpRequested;

public sealed record HideFightHelp;

/// <param name="Key">The text key of the objective.</param>
public sealed record FightObjectiveCreated(string Key, int Target);

public sealed record FightObjectiveUpdated(string Key, int Value, int Target);

/// <summary>A translated word that floats up from the monster.</summary>
public sealed record ShowMessage(string Value);

// Blows

/// <summary>A character has taken a blow.</summary>
/// <param name="Damage">As applied: after bonuses, parry or armour, and rounding.</param>
public sealed record OnHit(ICharacter Character, Damage Damage, bool VulnerableHit, HitType HitType, SwipeDirection SwipeDirection);

public sealed record FinalBlowSurvived(ICharacter Character);

public sealed record Parried(bool PerfectParry = false);

public sealed record Deflected;

/// <param name="DamageValue">When the shield breaks: what it sends back, which may be 0.</param>
public sealed record ShieldToggledSignal(bool IsEnabled, Damage? DamageValue = null);

/// <summary>The monster's animation was cut off; its sounds and particles should end.</summary>
public sealed record SilenceAllNonLoopEffects;

// The sword

/// <summary>A swing has begun.</summary>
public sealed record AttackAdded(HitType Value);

/// <summary>The blade has reached the monster.</summary>
public sealed record OnSwordHit(SwipeDirection Direction, Vector3 SwordPosition);

/// <summary>The monster should flinch now.</summary>
public sealed record PlayHitAnimation(SwipeDirection Direction);

public sealed record OpenSwordWindow;

public sealed record CloseSwordWindow;

// The finisher

public sealed record FinisherStarted;

public sealed record FinisherTapped;

/// <summary>The time for the tap is over because the player tapped.</summary>
public sealed record FinisherEnded;

public sealed record FinisherTimed(bool Succeeded, bool Perfect);

public sealed record FinisherTimedOut;

public sealed record OnFinisherHit;

public sealed record FinisherEffectsApplied;

// Signs

public sealed record SignsButtonPressedSignal;

public sealed record SignsModuleToggledSignal(bool IsEnabled);

/// <summary>Fired in every frame of a stroke.</summary>
public readonly record struct SignsDrawing;

public sealed record SignsDrawingFailed(bool TimedOut);

public readonly record struct SignsDrawingResolved;

public sealed record SignCasted;

public sealed record DisableSignsButton;

// Bombs

public sealed record BombUsed(Bomb Bomb);

public sealed record OnBombExploded(Bomb Bomb);

// Tutorial hints

public sealed record ShowParryTutorial;

public sealed record ShowFinisherTutorial;

public sealed record ShowDrawingTutorial;

public sealed record HideDrawingTutorial;
