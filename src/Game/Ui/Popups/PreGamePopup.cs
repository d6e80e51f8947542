using MorvaneWorld.Platform;

namespace MorvaneWorld.Ui;

/// <summary>What a question before the game says. Its text may hold links written as <c>[0{words}0]</c>. Without <see cref="AcceptText"/> there is no button.</summary>
public sealed record PreGamePopupContent(string Header, string Text, string AcceptText, Action OnAccept)
{
    public Sprite? Icon { get; init; }

    /// <summary>What the player has to tick before he can accept.</summary>
    public string? Acknowledgement { get; init; }

    /// <summary>On the button that closes it and changes nothing; without it there is none.</summary>
    public string? DismissText { get; init; }

    /// <summary>Addresses of the links, by their number.</summary>
    public IReadOnlyList<string> Links { get; init; } = [];
}

/// <summary>A question or message over everything, also over the loading screen, where there are no windows yet.</summary>
public interface IPreGamePopup
{
    bool IsShowing { get; }

    void Show(PreGamePopupContent content);

    void Close();

    /// <summary>Takes this message back, unless another has taken its place.</summary>
    void Close(PreGamePopupContent shown);
}

public sealed class PreGamePopup : Component, IPreGamePopup
{
    private PreGamePopupContent? content;

    public required UiCanvas Canvas { get; init; }

    public required Label Header { get; init; }

    public required Image Icon { get; init; }

    public required Label Text { get; init; }

    public required LinkedText Links { get; init; }

    public required Button Accept { get; init; }

    public required Label AcceptText { get; init; }

    public required Toggle Acknowledgement { get; init; }

    public required Label AcknowledgementText { get; init; }

    public required Button Dismiss { get; init; }

    public required Label DismissText { get; init; }

    public bool IsShowing => content is not null;

    public void Show(PreGamePopupContent newContent)
    {
        content = newContent;
        Header.Text = newContent.Header;
        Icon.Sprite = newContent.Icon;
        Icon.Object.ActiveSelf = newContent.Icon is not null;
        Links.SetText(newContent.Text, newContent.Links);
        AcceptText.Text = newContent.AcceptText;
        Accept.Object.ActiveSelf = newContent.AcceptText != "";
        Accept.Interactable = newContent.Acknowledgement is null;
        AcknowledgementText.Text = newContent.Acknowledgement ?? "";
        Acknowledgement.Object.ActiveSelf = newContent.Acknowledgement is not null;
        Acknowledgement.SetQuietly(false);
        DismissText.Text = newContent.DismissText ?? "";
        Dismiss.Object.ActiveSelf = newContent.DismissText is not null;
        Canvas.Object.ActiveSelf = true;
    }

    public void Close()
    {
        content = null;
        Canvas.Object.ActiveSelf = false;
    }

    public void Close(PreGamePopupContent shown)
    {
        if (ReferenceEquals(content, shown))
            Close();
    }

    private void Construct()
    {
        Accept.OnClick(() => content?.OnAccept());
        Acknowledgement.Changed += isOn => Accept.Interactable = isOn;
        Dismiss.OnClick(Close);
        Canvas.Object.ActiveSelf = false;
    }
}

/// <summary>Makes the numbered links of a text open their pages.</summary>
public sealed class LinkedText : Component, IPointerClick
{
    private IReadOnlyList<string> addresses = [];
    private string text = "";

    private Label Label => Object.Require<Label>();

    public void SetText(string newText, IReadOnlyList<string> newAddresses)
    {
        (text, addresses) = (newText, newAddresses);
        for (var i = 0; i < addresses.Count; i++)
            text = text.Replace($"[{i}{{", $"<link={i}><u>").Replace($"}}{i}]", "</u></link>");
        Label.Text = text;
        Label.TakesPointer = true;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (int.TryParse(Label.LinkAt(pointer.Position), out var link) && link >= 0 && link < addresses.Count)
            Label.Text = WebPages.Open(addresses[link]) ? text : $"{text}<br><size=90%>{Texts.Translate("NOTIFICATIONS/PAGE_COPIED")}</size>";
    }
}
