namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// The groups of a mixer, the numbers that code may turn, and its snapshots. Every group stands below "Master", which is
/// always there, and shows its volume as "path/Volume"; other numbers are named one by one.
/// </summary>
public sealed record MixerPlan(GroupPlan[] Groups, ExposedPitch[]? Pitches = null, SnapshotPlan[]? Snapshots = null);

/// <param name="Path">Below "Master", parents first: "Map Interactions/NPC Interactions".</param>
/// <param name="Volume">Decibels.</param>
public sealed record GroupPlan(string Path, float Volume = 0f);

/// <summary>The speed, and with it the height, of everything in a group.</summary>
public sealed record ExposedPitch(string Name, string Group);

/// <summary>How the groups sound in some situation. Groups that it does not name sound as they are.</summary>
public sealed record SnapshotPlan(string Name, params SnapshotLevel[] Levels);

/// <param name="Level">Decibels, on top of the group's own volume.</param>
/// <param name="LowPass">Hertz above which the group falls silent.</param>
public sealed record SnapshotLevel(string Group, float Level = 0f, float LowPass = MixerGroup.Open);
