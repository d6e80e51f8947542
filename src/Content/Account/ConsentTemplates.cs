/*
 * Builds the popup that asks for consent before the game, and the installer that uses it. The
 * installer gets Popup as a function, along with the icons and a function that makes the policy
 * addresses for a language, such as "terms.en.html" for "en". These names are resolved against the
 * base address, so a base with a path needs a slash at its end, or its last segment is replaced.
 * Popup lays out empty controls and hands them to a PreGamePopup, which receives the content
 * later.
 */
using MorvaneWorld.Account;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Account;

/// <summary>The consent screens before the game starts.</summary>
public static class ConsentTemplates
{
    /// <param name="pages">Address of the web pages with terms and privacy policy.</param>
    /// <param name="isAccepted">Whether to skip the questions, for screenshots.</param>
    public static Installer Installer(Uri pages, bool isAccepted = false) => new PreGameConditionsInstaller(
        new PreGameIcons(IconBook.Get("privacy"), IconBook.Get("warning")),
        language => new PrivacyPolicySettings(
            new Uri(pages, $"terms.{language}.html").ToString(),
            new Uri(pages, $"privacy.{language}.html").ToString(),
            new Uri(pages, "support.") + "#0.html"),
        Popup,
        isAccepted);

    public static SceneObject Popup()
    {
        var text = Text("").Centered();
        // Below the panel, so that nothing moves when it appears.
        var answer = Note("").Centered().Free().Fit(width: false);
        // Both anchors lie on the panel's lower edge and the pivot is the note's top, so the note
        // hangs one Gap below the panel and a longer text grows downwards.
        answer.Rect.AnchorMin = Anchor.BottomLeft;
        answer.Rect.AnchorMax = Anchor.BottomRight;
        answer.Rect.Pivot = Anchor.Top;
        answer.Rect.AnchoredPosition = new Vector2(0, -Gap);
        var canvas = Canvas(
            "Question before the game",
            CanvasOrder.PreGamePopups,
            Dim(),
            Panel().WithIcon(
                945,
                Image(null, 170).Out(out var icon),
                Column(
                    Gap,
                    Title("").Centered().Out(out var header),
                    Divider(),
                    text.With(new LinkedText { Answer = answer }.Out(out var links)),
                    Space(8),
                    PrimaryButton("").OnPurpose().Compact().Out(out var accept),
                    Button("").Compact().Out(out var dismiss)))
                .Holds(answer).Appears());
        canvas.Columns = 2;
        return canvas.With(new OverlayEscapeKey(dismiss)).With(new PreGamePopup
        {
            Canvas = canvas,
            Header = header,
            Icon = icon,
            Text = text,
            Links = links,
            Accept = accept,
            AcceptText = LabelOf(accept),
            Dismiss = dismiss,
            DismissText = LabelOf(dismiss),
        }).Object;
    }

    /// <summary>
    /// Inactive children are searched too, so a label is found even while its button is hidden. The
    /// control must contain a label.
    /// </summary>
    private static Label LabelOf(Control control) => control.Object.GetComponentInChildren<Label>(includeInactive: true)!;
}
