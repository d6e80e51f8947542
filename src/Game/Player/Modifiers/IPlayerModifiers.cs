using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>What works on the player for a while, and how they take more of it.</summary>
public interface IPlayerModifiers
{
    IReadOnlyList<ExpiringPlayerModifier> Modifiers { get; }

    bool IsConsumableActive(TimedItem item);

    /// <param name="localItemEffect">It works without the server's knowledge, and costs nothing.</param>
    void UseConsumable(TimedItem item, bool localItemEffect);
}
