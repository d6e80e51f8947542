using MorvaneWorld.Preview;

namespace MorvaneWorld.Encounter;

/// <summary>The portrait of a nest's guardian. If the model cannot be loaded, only the name is shown.</summary>
public sealed class NestMonster : Component
{
    public required Label NameText { get; init; }
    public required RenderUi3d Portrait { get; init; }

    /// <summary>What <see cref="Show"/> fades in.</summary>
    public required IReadOnlyList<CanvasGroup> Parts { get; init; }

    /// <summary>Needs the state "Show".</summary>
    public required Animator Animator { get; init; }

    public bool IsLoaded => !Portrait.IsLoading;

    /// <summary>Prepares the monster, or nothing for null. It stays hidden until <see cref="Show"/>.</summary>
    public void SetupMonster(Monster? monster)
    {
        Object.ActiveSelf = monster is not null;
        // The view is inactive meanwhile, and its animators with it.
        foreach (var part in Parts)
            part.Alpha = 0;
        NameText.Text = monster?.Name ?? "";
        if (monster is null)
            Portrait.CleanUp();
        else
            Portrait.LoadMonster(monster);
    }

    public void Show() => Animator.Play(AnimatorHashes.Show);
}
