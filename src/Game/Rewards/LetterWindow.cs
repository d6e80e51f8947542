/*
 * Shows a text on a background chosen by its type, in an area whose height follows the text within
 * limits. LoadData sets the text and style, forces a layout, measures the text, and only then sets
 * the height, resets the scroll position and calls the base class.
 */
namespace MorvaneWorld.Rewards;

public enum LetterBackgroundType
{
    BOOK = 0,
    LETTER = 1,
    JOURNAL = 2,
}

/// <param name="Content">Rich text.</param>
public sealed record LetterData(string Content, LetterBackgroundType BackgroundType = LetterBackgroundType.LETTER) : IWindowContent
{
    public bool ShowableDuringEnviro => true;

    public bool IgnoreDiscard => true;

    public int Priority => WindowsPriorities.DefaultPriority;
}

public sealed record LetterBackground(LetterBackgroundType BackgroundType, BoxStyle Style);

/// <summary>The backgrounds of letters.</summary>
public sealed record LetterSettings(BoxStyle DefaultBackground, IReadOnlyList<LetterBackground> BackgroundVariants)
{
    /// <summary>
    /// The first variant of the type wins, and a type without a variant gets DefaultBackground.
    /// </summary>
    public BoxStyle GetBackground(LetterBackgroundType type) =>
        BackgroundVariants.FirstOrDefault(variant => variant.BackgroundType == type)?.Style ?? DefaultBackground;
}

/// <summary>Shows a letter, a book page or another text of the story.</summary>
public sealed class LetterWindow : Window<LetterData>
{
    private const float MinTextHeight = 500f;
    private const float MaxTextHeight = 1300f;

    public required Box Background { get; init; }

    public required Label ContentText { get; init; }

    /// <summary>Long letters scroll where the window has no room for them.</summary>
    public required ScrollView Scroll { get; init; }

    public required ListHeight TextHeight { get; init; }

    public required LetterSettings Settings { get; init; }

    protected override void OnInitialized()
    {
    }

    protected override void LoadData(LetterData data)
    {
        ContentText.Text = data.Content;
        Background.Style = Settings.GetBackground(data.BackgroundType);
        // The height is measured for the label's current width, so the layout must be up to date
        // with the new text and background first.
        Host.Current.Ui.RebuildNow();
        // A measured height of 200 gives 500 and 500 to the next line, 900 gives 900 and 900, and
        // 2000 gives 2000 and 1300.
        var height = Math.Max(ContentText.Rect.HeightFor(ContentText.Rect.Size.X), MinTextHeight);
        TextHeight.Set(height, Math.Min(height, MaxTextHeight));
        Scroll.ResetToTop();
        base.LoadData(data);
    }
}
