namespace MorvaneWorld.Protocol;

/// <summary>A currency and how much of it the player now owns: a total, not a difference.</summary>
public readonly record struct PlayerStateChange(int CurrencyTypeID, int Amount);
