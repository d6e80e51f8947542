namespace MorvaneWorld.World;

/// <summary>Fired when the player has confirmed the safety reminder.</summary>
public sealed record SafetyReminderEndedSignal;
