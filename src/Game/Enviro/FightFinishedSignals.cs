using MorvaneWorld.Combat;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Enviro;

/// <summary>The server has answered the end of a fight on the map: won, lost or surrendered.</summary>
/// <param name="Player">Its modules are cleaned up already. Null for a fight of the console.</param>
/// <param name="Loot">Ingredient ids, one entry per unit.</param>
public sealed record MapFightFinished(ICharacter? Player, bool IsWin, CombatDetails CombatDetails, IReadOnlyList<int> Loot);

/// <param name="CombatDetailsStack">One entry per fight that was begun.</param>
public sealed record NestFightFinished(
    bool Win, IReadOnlyList<CombatDetails> CombatDetailsStack, IReadOnlyList<int> Loot, int EquippedSwordId);
