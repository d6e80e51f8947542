using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Tables;

/// <summary>What everybody begins with. The skills stand in the catalogue.</summary>
public sealed record NewPlayerTables(
    int Level, int BagSize, int HeadId, IReadOnlyList<Reward> Items, IReadOnlyList<StartingStat> Stats);

public sealed record StartingStat(PlayerStatType StatId, int Value);
