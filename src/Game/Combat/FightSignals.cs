namespace MorvaneWorld.Combat;

// Progress of the fight

/// <summary>Fired when the monster's entrance is over and the player can act.</summary>
public sealed record OnPlayerEngaged;

public sealed record EnemyDefeated;

public sealed record PlayerDefeated;

/// <summary>Fired when the player has been idle for a while.</summary>
public sealed record FightHelpRequested;

public sealed record HideFightHelp;

/// <param name="Key">The text key of the objective.</param>
public sealed record FightObjectiveCreated(string Key, int Target);

public sealed record FightObjectiveUpdated(string Key, int Value, int Target);

/// <summary>Shows a localised floating text at the monster.</summary>
public sealed record ShowMessage(string Value);

// Hits

/// <summary>Fired when a character has received a hit.</summary>
/// <param name="Damage">The applied damage, after bonuses, parry or armour, and rounding.</param>
public sealed record OnHit(ICharacter Character, Damage Damage, bool VulnerableHit, HitType HitType, SwipeDirection SwipeDirection);

public sealed record FinalBlowSurvived(ICharacter Character);

public sealed record Parried(bool PerfectParry = false);

public sealed record Deflected;

/// <param name="DamageValue">The damage that the breaking shield reflects; may be 0.</param>
public sealed record ShieldToggledSignal(bool IsEnabled, Damage? DamageValue = null);

/// <summary>Fired when the monster's animation was interrupted, to stop its sounds and particles.</summary>
public sealed record SilenceAllNonLoopEffects;

// The sword

/// <summary>Fired when a sword attack starts.</summary>
public sealed record AttackAdded(HitType Value);

/// <summary>Fired when the blade reaches the monster.</summary>
public sealed record OnSwordHit(SwipeDirection Direction, Vector3 SwordPosition);

/// <summary>Requests the monster's hit reaction.</summary>
public sealed record PlayHitAnimation(SwipeDirection Direction);

public sealed record OpenSwordWindow;

public sealed record CloseSwordWindow;

/// <summary>Fired when a swing hits that began while the blade was glowing.</summary>
public sealed record TimedHitLanded;

// The finisher

public sealed record FinisherStarted;

public sealed record FinisherTapped;

/// <summary>Fired when the player has tapped during the finisher.</summary>
public sealed record FinisherEnded;

public sealed record FinisherTimed(bool Succeeded, bool Perfect);

public sealed record FinisherTimedOut;

public sealed record OnFinisherHit;

public sealed record FinisherEffectsApplied;

// Signs

public sealed record SignsButtonPressedSignal;

public sealed record SignsModuleToggledSignal(bool IsEnabled);

/// <summary>Fired in every frame while the player draws.</summary>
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
