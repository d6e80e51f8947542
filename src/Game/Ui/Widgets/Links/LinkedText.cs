using MorvaneWorld.Platform;

namespace MorvaneWorld.Ui;

/// <summary>Opens the addresses of numbered links in a text.</summary>
public sealed class LinkedText : Component, IPointerClick
{
    private IReadOnlyList<string> addresses = [];
    private string text = "";

    private Label Label => Object.Require<Label>();

    public void SetText(string newText, IReadOnlyList<string> newAddresses)
    {
        text = newText;
        addresses = newAddresses;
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
