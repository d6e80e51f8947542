namespace MorvaneWorld.Ui;

/// <summary>So much harm was done at this time: what a meter of damage by second is fed with.</summary>
public sealed record DamageData(float Value, DateTimeOffset Time);
