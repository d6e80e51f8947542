namespace MorvaneWorld.Encounter;

/// <summary>Shows the monster's name and difficulty during its entrance.</summary>
public sealed class EncounterIntro : Component
{
    public required Label MonsterNameText { get; init; }
    public required Label MonsterLevelText { get; init; }

    /// <summary>Needs the states "Show", which ends automatically, and "Hidden".</summary>
    public required Animator Animator { get; init; }

    public void TriggerMonsterIntro(string name, string difficulty)
    {
        MonsterNameText.Text = name;
        MonsterLevelText.Text = difficulty;
        Animator.Play(AnimatorHashes.Show);
    }

    public void Hide() => Animator.Play(AnimatorHashes.Hidden);
}
