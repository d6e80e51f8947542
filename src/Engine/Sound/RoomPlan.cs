namespace MorvaneWorld.Engine.Sound;

/// <summary>The echoes of a place, for all groups with <see cref="GroupPlan.HasRoom"/>.</summary>
/// <param name="Seconds">Reverb time (to −60 dB).</param>
/// <param name="Wet">Volume of the reverb relative to the dry sound.</param>
/// <param name="Size">Relative size: 1 for a hall, 0.2 for a closet.</param>
/// <param name="Dullness">Absorption of high frequencies by each reflection, from 0 to 1.</param>
/// <param name="EchoDelay">Seconds after which a single echo returns, for example from the houses of a street.</param>
/// <param name="Echo">Volume of this echo.</param>
public sealed record RoomPlan(
    float Seconds, float Wet, float Size = 1f, float Dullness = 0.4f, float EchoDelay = 0f, float Echo = 0f);
