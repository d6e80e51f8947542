namespace MorvaneWorld.World;

/// <summary>The player has read that the road comes first.</summary>
public sealed record SafetyReminderEndedSignal;
