namespace MorvaneWorld.Ui;

/// <summary>
/// The content of a popup before the game has started. The text may contain links written as <c>[0{words}0]</c>. Without
/// <see cref="AcceptText"/> there is no button.
/// </summary>
public sealed record PreGamePopupContent(string Header, string Text, string AcceptText, Action OnAccept)
{
    public Sprite? Icon { get; init; }

    /// <summary>Text of a button that only closes the popup. Null for none.</summary>
    public string? DismissText { get; init; }

    /// <summary>True if accepting would lose data. Then it requires a click, and <see cref="MainKey"/> does nothing.</summary>
    public bool IgnoresMainKey { get; init; }

    /// <summary>Addresses of the links, by index.</summary>
    public IReadOnlyList<string> Links { get; init; } = [];
}

/// <summary>Shows popups above everything, including the loading screen, when windows are not available yet.</summary>
public interface IPreGamePopup
{
    bool IsShowing { get; }

    void Show(PreGamePopupContent content);

    void Close();

    /// <summary>Closes this popup, even if another one covers it.</summary>
    void Close(PreGamePopupContent shown);
}

public sealed class PreGamePopup : Component, IPreGamePopup
{
    /// <summary>A popup covers the earlier ones, which are shown again when it is closed.</summary>
    private readonly List<PreGamePopupContent> stack = [];
    [Inject] private SignalBus signalBus = null!;

    public required UiCanvas Canvas { get; init; }

    public required Label Header { get; init; }

    public required Image Icon { get; init; }

    public required Label Text { get; init; }

    public required LinkedText Links { get; init; }

    public required Button Accept { get; init; }

    public required Label AcceptText { get; init; }

    public required Button Dismiss { get; init; }

    public required Label DismissText { get; init; }

    public bool IsShowing => stack.Count > 0;

    public void Show(PreGamePopupContent content)
    {
        // A repeated popup, for example after a retry, replaces the previous one.
        stack.RemoveAll(other => other.Header == content.Header && other.Text == content.Text);
        stack.Add(content);
        ShowTop();
    }

    public void Close()
    {
        if (IsShowing)
            Close(stack[^1]);
    }

    public void Close(PreGamePopupContent shown)
    {
        var index = stack.FindIndex(other => ReferenceEquals(other, shown));
        if (index < 0)
            return;
        stack.RemoveAt(index);
        if (index == stack.Count)
            ShowTop();
    }

    private void ShowTop()
    {
        Canvas.Object.ActiveSelf = IsShowing;
        signalBus.SafeFire(new PopupCoversGame(IsShowing));
        if (stack is not [.., var content])
            return;
        Header.Text = content.Header;
        Icon.Sprite = content.Icon;
        Icon.Object.ActiveSelf = content.Icon is not null;
        Links.SetText(content.Text, content.Links);
        AcceptText.Text = content.AcceptText;
        Accept.Object.ActiveSelf = content.AcceptText != "";
        Accept.Object.GetComponent<PressedByMainKey>()?.Enabled = !content.IgnoresMainKey;
        Accept.Object.GetComponent<PressedOnPurpose>()?.Enabled = content.IgnoresMainKey;
        DismissText.Text = content.DismissText ?? "";
        Dismiss.Object.ActiveSelf = content.DismissText is not null;
    }

    private void Construct()
    {
        Accept.OnClick(() => stack.LastOrDefault()?.OnAccept());
        Dismiss.OnClick(Close);
        Canvas.Object.ActiveSelf = false;
    }
}
