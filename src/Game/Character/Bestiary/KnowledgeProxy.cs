namespace MorvaneWorld.Character;

/// <summary>A row of the bestiary: a monster type and the player's knowledge of it, if any.</summary>
public sealed class KnowledgeProxy(Monster monster, MonsterKnowledge? knowledge)
{
    public Monster Monster { get; } = monster;

    public MonsterKnowledge? Knowledge { get; set; } = knowledge;

    public bool IsUnread { get; set; }

    public override bool Equals(object? obj) =>
        obj is KnowledgeProxy other && other.Monster.Id == Monster.Id && other.Knowledge?.Monster.Id == Knowledge?.Monster.Id;

    public override int GetHashCode() => Monster.Id;
}
