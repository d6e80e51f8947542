namespace MorvaneWorld.Player;

/// <summary>Fired when skills were received from the server, or when a level has granted one.</summary>
public sealed record PlayerSkillsSynchronizedSignal;

/// <summary>Fired when the player has learned a skill that is not part of a level.</summary>
public sealed record SkillUnlocked(Skill Skill);
