/*
 * Lists the player's skills, acquires a single skill and adds skill points. The skill messages
 * describe their own fields, while the two for skill points inherit theirs from IntRequest and
 * IntResponse.
 */
namespace MorvaneWorld.Protocol;

public sealed class GetSkillsRequest() : MethodMessageRequestBase(Method.GetSkills);

/// <summary>Has no success flag.</summary>
public sealed class GetSkillsResponse() : MethodMessageResponseBase(Method.GetSkills)
{
    public IReadOnlyList<int> Skills { get; set; } = [];

    /// <summary>
    /// The list is the whole body, so a response whose Skills were not set is written as an empty
    /// list.
    /// </summary>
    public override void Describe(Wire wire) => Skills = wire.List(Skills);
}

public sealed class AcquireSkillRequest(int skill = 0) : MethodMessageRequestBase(Method.AcquireSkill)
{
    public int Skill { get; private set; } = skill;

    public override void Describe(Wire wire) => Skill = wire.Int(Skill);
}

/// <summary>Also sent as a notification when a player gains a skill.</summary>
public sealed class AcquireSkillResponse() : MethodMessageResponseBase(Method.AcquireSkill)
{
    public bool Success { get; set; }
    public int Skill { get; set; }

    /// <summary>
    /// The skill follows the flag even when Success is false, so a reader must take both.
    /// </summary>
    public override void Describe(Wire wire)
    {
        Success = wire.Bool(Success);
        Skill = wire.Int(Skill);
    }
}

public sealed class AddSkillPointsRequest(int points = 0) : IntRequest(Method.AddSkillPoints, points);

public sealed class AddSkillPointsResponse(bool result = false, int points = 0) : IntResponse(Method.AddSkillPoints, result, points);
