/*
 * Turns numbered markers in a text into links and opens the matching address on a click. SetText
 * stores the converted text and the addresses, and OnPointerClick uses the id of the clicked link
 * as an index into them.
 */
namespace MorvaneWorld.Ui;

/// <summary>Opens the addresses of numbered links in a text.</summary>
public sealed class LinkedText : Component, IPointerClick
{
    private IReadOnlyList<string> addresses = [];
    private string text = "";

    /// <summary>Says why a page does not open. Without it, the text itself does.</summary>
    public Label? Answer { get; init; }

    private Label Label => Object.Require<Label>();

    public void SetText(string newText, IReadOnlyList<string> newAddresses)
    {
        text = newText;
        addresses = newAddresses;
        // For i = 0, "[0{here}0]" becomes "here", underlined, as a link with id 0.
        for (var i = 0; i < addresses.Count; i++)
            text = text.Replace($"[{i}{{", $"<link={i}><u>").Replace($"}}{i}]", "</u></link>");
        Label.Text = text;
        Label.TakesPointer = true;
        Answer?.Text = "";
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!int.TryParse(Label.LinkAt(pointer.Position), out var link) || link < 0 || link >= addresses.Count)
            return;
        var answer = WebPages.Open(addresses[link]) ? "" : PageOpening.NotOpened(addresses[link]);
        // Built from the stored text each time, so messages do not pile up and a successful
        // opening removes the last one.
        if (Answer is not null)
            Answer.Text = answer;
        else
            Label.Text = answer.Length == 0 ? text : $"{text}<br><size=90%>{answer}</size>";
    }
}
