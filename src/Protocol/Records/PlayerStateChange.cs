namespace MorvaneWorld.Protocol;

/// <summary>The new total of a currency.</summary>
public readonly record struct PlayerStateChange(int CurrencyTypeID, int Amount);
