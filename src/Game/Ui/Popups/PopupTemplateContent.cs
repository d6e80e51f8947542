namespace MorvaneWorld.Ui;

/// <summary>The configurable parts of a popup.</summary>
public enum PopupProperty
{
    /// <summary>A number sets its width.</summary>
    AcceptButton = 0,
    CancelButton = 1,
    AdditionalButton = 2,
    Header = 3,

    /// <summary>A sprite, and a number for its size: 0 small, 1 normal, 2 large.</summary>
    MainIcon = 4,
    Text01 = 5,
    Text02 = 6,

    /// <summary>A checkbox that has to be ticked before the player can accept.</summary>
    Toggle = 7,
}

/// <summary>
/// The content of a popup, part by part. Parts that the popup does not have are ignored. The class of the content determines the popup:
/// <code>
/// content = new SimplePopupTemplate.Content()
///     .Add(PopupProperty.Text01, "Part ways?")
///     .Add(PopupProperty.AcceptButton, "Yes")
///     .Add(PopupProperty.AcceptButton, () => signalBus.Fire(new CloseWindow(content)));
/// </code>
/// Buttons do not close the popup by themselves. To close it, fire <see cref="CloseWindow"/> with the same content.
/// </summary>
public class PopupTemplateContent : IWindowContent
{
    private readonly List<(PopupProperty Property, object Value)> entries = [];

    public int Priority { get; set; }

    /// <summary>False to wait for the end of an encounter, which would go on behind the popup.</summary>
    public bool ShowableDuringEnviro { get; init; } = true;

    public bool IgnoreDiscard => true;

    /// <summary>True if accepting would lose something. Then <see cref="MainKey"/> cancels, and accepting requires a click.</summary>
    public bool LosesSomething { get; init; }

    /// <summary>Called when the popup is closed in any way.</summary>
    public Action? OnClose { get; private set; }

    public PopupTemplateContent Add(PopupProperty property, string? text) => AddEntry(property, text);

    public PopupTemplateContent Add(PopupProperty property, Sprite? picture) => AddEntry(property, picture);

    /// <summary>Sets whether the part is visible.</summary>
    public PopupTemplateContent Add(PopupProperty property, bool isShown) => AddEntry(property, isShown);

    public PopupTemplateContent Add(PopupProperty property, int size) => AddEntry(property, size);

    /// <summary>Sets the action of a button.</summary>
    public PopupTemplateContent Add(PopupProperty property, Action? onPress) => AddEntry(property, onPress);

    public PopupTemplateContent SetOnCloseAction(Action? onClose)
    {
        OnClose = onClose;
        return this;
    }

    /// <summary>All entries with a value of this type, in the order in which they were added.</summary>
    internal IEnumerable<(PopupProperty Property, T Value)> Entries<T>()
    {
        foreach (var (property, value) in entries)
        {
            if (value is T wanted)
                yield return (property, wanted);
        }
    }

    private PopupTemplateContent AddEntry(PopupProperty property, object? value)
    {
        if (value is not null)
            entries.Add((property, value));
        return this;
    }
}
