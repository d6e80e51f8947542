using MorvaneWorld.Data;

namespace MorvaneWorld.Player;

/// <summary>The player's skills have come from the server, or a level has brought one.</summary>
public sealed record PlayerSkillsSynchronizedSignal;

/// <summary>The player has learnt something outside of their levels.</summary>
public sealed record SkillUnlocked(Skill Skill);
