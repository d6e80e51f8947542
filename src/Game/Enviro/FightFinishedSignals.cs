using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Enviro;

/// <summary>Fired when the server has processed the end of a fight on the map: won, lost or surrendered.</summary>
/// <param name="Player">Already cleaned up. Null for a fight from the console.</param>
/// <param name="Loot">Ingredient ids, one entry per unit.</param>
public sealed record MapFightFinished(ICharacter? Player, bool IsWin, CombatDetails CombatDetails, IReadOnlyList<int> Loot);

/// <param name="CombatDetailsStack">One entry per started fight.</param>
public sealed record NestFightFinished(
    bool Win, IReadOnlyList<CombatDetails> CombatDetailsStack, IReadOnlyList<int> Loot, int EquippedSwordId);
