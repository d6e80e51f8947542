/*
 * Labels a button with a monster's slug and supplies the texts by which the search bar can find
 * it.
 */
namespace MorvaneWorld.Encounter;

/// <summary>An entry of the <see cref="SpawnMonsterWindow"/>.</summary>
public sealed class MonsterButton : Component, ISearchable
{
    private string[] tags = [];

    public required Button Button { get; init; }
    public required Label MonsterName { get; init; }

    public void Init(Monster monster, Action onSelected)
    {
        MonsterName.Text = monster.Slug;
        // Besides slug and name, a search can match the id, the difficulty or a damage type the
        // monster is vulnerable to.
        tags =
        [
            monster.Slug, monster.Name, $"{monster.Id}", monster.DifficultySettings.Slug,
            .. monster.Vulnerabilities.Select(vulnerability => vulnerability.DamageType.ToString()),
        ];
        Button.OnClick(onSelected);
    }

    public IReadOnlyList<string> GetTags() => tags;

    public SceneObject GetObject() => Object;
}
