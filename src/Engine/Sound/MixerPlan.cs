namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// The groups of a mixer, the parameters that code can set, and its snapshots. All groups are below "Master", which always exists. Each
/// group exposes its volume as the parameter "path/Volume"; pitches are exposed individually.
/// </summary>
public sealed record MixerPlan(GroupPlan[] Groups, ExposedPitch[]? Pitches = null, SnapshotPlan[]? Snapshots = null);

/// <param name="Path">Relative to "Master", for example "Map Interactions/NPC Interactions". Parents must be listed first.</param>
/// <param name="Volume">In decibels.</param>
/// <param name="HasRoom">Whether <see cref="Mixer.Room"/> adds echoes to its sounds.</param>
public sealed record GroupPlan(string Path, float Volume = 0f, bool HasRoom = false);

/// <summary>Exposes the playback speed of a group as a parameter.</summary>
public sealed record ExposedPitch(string Name, string Group);

/// <summary>Levels of the groups in some situation. Groups that are not listed are unchanged.</summary>
public sealed record SnapshotPlan(string Name, params SnapshotLevel[] Levels);

/// <param name="Level">In decibels, added to the group's own volume.</param>
/// <param name="LowPass">Cutoff of the low-pass filter in hertz.</param>
public sealed record SnapshotLevel(string Group, float Level = 0f, float LowPass = MixerGroup.Open);
