using MorvaneWorld.Preview;

namespace MorvaneWorld.Encounter;

/// <summary>The portrait of a nest's guardian. If the model cannot be loaded, only the name is shown.</summary>
public sealed class NestMonster : Component
{
    public required Label NameText { get; init; }
    public required RenderUi3d Portrait { get; init; }

    /// <summary>Needs the states "Hide" and "Show".</summary>
    public required Animator Animator { get; init; }
    public bool IsLoaded => !Portrait.IsLoading;

    /// <summary>Shows the monster, or nothing for null.</summary>
    public void SetupMonster(Monster? monster)
    {
        Object.ActiveSelf = monster is not null;
        Animator.Play(AnimatorHashes.Hide);
        NameText.Text = monster?.Name ?? "";
        if (monster is null)
            Portrait.CleanUp();
        else
            Portrait.LoadMonster(monster);
    }

    public void Show() => Animator.Play(AnimatorHashes.Show);
}
