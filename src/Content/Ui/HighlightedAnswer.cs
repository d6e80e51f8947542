namespace MorvaneWorld.Content.Ui;

/// <summary>
/// In a wide window, highlights the answer of a question that Return presses. A narrow one always highlights the answer that accepts.
/// </summary>
internal sealed class HighlightedAnswer : WindowLayout
{
    private bool showsCancel;

    public required Button Accept { get; init; }

    public required Button Cancel { get; init; }

    public bool IsCancel
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    protected override void Arrange()
    {
        if (showsCancel == (IsCancel && ScreenMetrics.IsWide))
            return;
        showsCancel = !showsCancel;
        Cancel.SetProminent(showsCancel);
        Accept.SetProminent(!showsCancel);
        (showsCancel ? Cancel : Accept).Transform.SetAsLast();
    }
}
