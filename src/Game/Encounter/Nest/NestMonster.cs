using MorvaneWorld.Data;
using MorvaneWorld.Preview;

namespace MorvaneWorld.Encounter;

/// <summary>The still portrait of one guardian. A model that fails to load leaves the name alone.</summary>
public sealed class NestMonster : Component
{
    public required Label NameText { get; init; }
    public required RenderUi3d Portrait { get; init; }

    /// <summary>Has the states "Hide" and "Show".</summary>
    public required Animator Animator { get; init; }
    public bool IsLoaded => !Portrait.IsLoading;

    /// <summary>Without a monster the place stays empty.</summary>
    public void SetupMonster(Monster? monster)
    {
        Object.ActiveSelf = monster is not null;
        Animator.Play("Hide");
        NameText.Text = monster?.Name ?? "";
        if (monster is null)
            Portrait.CleanUp();
        else
            Portrait.LoadMonster(monster);
    }

    public void Show() => Animator.Play("Show");
}
