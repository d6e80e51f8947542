using MorvaneWorld.Account;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Ui;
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
        var canvas = Canvas(
            "Question before the game",
            CanvasOrder.PreGamePopups,
            Dim(),
            Panel(
                Image(null, 170).Across(Align.Center).Out(out var icon),
                Title("").Centered().Out(out var header),
                Divider(),
                text.With(new LinkedText().Out(out var links)),
                Space(8),
                PrimaryButton("").Out(out var accept),
                Button("").Out(out var dismiss))
                .Fit(width: false).Width(945).Pin(Anchor.Center).Appears());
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

    private static Label LabelOf(Control control) => control.Object.GetComponentInChildren<Label>(includeInactive: true)!;
}
