namespace MorvaneWorld.Ui;

/// <summary>An amount of damage at a time, for measuring damage per second.</summary>
public sealed record DamageData(float Value, DateTimeOffset Time);
