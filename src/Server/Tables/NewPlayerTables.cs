namespace MorvaneWorld.Server.Tables;

/// <summary>The inventory and statistics of a new player. Their skills are in the catalogue.</summary>
public sealed record NewPlayerTables(
    int Level, int BagSize, int HeadId, IReadOnlyList<Reward> Items, IReadOnlyList<StartingStat> Stats);

public sealed record StartingStat(PlayerStatType StatId, int Value);
