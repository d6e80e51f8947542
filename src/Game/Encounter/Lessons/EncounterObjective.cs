namespace MorvaneWorld.Encounter;

public sealed record EncounterObjectiveStyles(Color BaseColor, Color CompletedColor, Sprite BaseObjectiveIcon, Sprite CompletedObjectiveIcon);

/// <summary>An objective of a tutorial fight, such as "Parries: 1 of 3".</summary>
public sealed class EncounterObjective : Component
{
    private string textToDisplay = "";

    public required Label Text { get; init; }
    public required Image Icon { get; init; }
    public required EncounterObjectiveStyles Styles { get; init; }

    /// <summary>Needs the state "Completed".</summary>
    public required Animator Animator { get; init; }
    public bool Finished { get; private set; }

    /// <param name="text">Text with the tags #0 for the current count and #1 for the target.</param>
    public void Setup(string text, int target)
    {
        textToDisplay = text;
        Finished = false;
        Object.ActiveSelf = true;
        SetProgress(0, target);
    }

    public void SetProgress(int current, int required)
    {
        if (current >= required && !Finished)
            Animator.Play("Completed");
        Finished = current >= required;
        var text = LocalizationHelper.ReplaceTag(LocalizationHelper.ReplaceTag(textToDisplay, 0, current), 1, required);
        Text.Text = Finished ? $"<s>{text}</s>" : text;
        Text.Color = Finished ? Styles.CompletedColor : Styles.BaseColor;
        Icon.Sprite = Finished ? Styles.CompletedObjectiveIcon : Styles.BaseObjectiveIcon;
    }
}
