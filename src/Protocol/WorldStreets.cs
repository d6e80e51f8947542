namespace MorvaneWorld.Protocol;

/// <summary>The streets that all players of a world see.</summary>
/// <param name="Seed">Of the generated town, which also surrounds the streets of a map file.</param>
/// <param name="MapId">Changes with the content of the map file. Null without one.</param>
/// <param name="MapLength">The size in bytes of what the server sends of it.</param>
public sealed record WorldStreets(long Seed = 0, string? MapId = null, long MapLength = 0);
