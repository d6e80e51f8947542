using MorvaneWorld.Content.Icons;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

public static class MessageWindows
{
    public static SceneObject MessageBox()
    {
        var canvas = WindowFrames.Plain(
            "Message",
            InvisibleButton("Anywhere").Stretch().Out(out var anywhere),
            Panel(
                Image(IconBook.Get("warning"), 170).Across(Align.Center).Out(out var warning),
                Title("").Centered().Out(out var title),
                Divider(),
                Text("").Centered().Out(out var message),
                Row(Gap, Button("").Grow().Out(out var decline), PrimaryButton("").Grow().Out(out var confirm)).Pad(new Edges(0, GroupGap - Gap, 0, 0))
                    .Out(out var buttons))
                .Fit(width: false).Width(945).Pin(Anchor.Center));
        return canvas.With(new MessageBoxController
        {
            Canvas = canvas,
            BackButton = anywhere,
            WarningIcon = warning.Object,
            Title = title,
            Message = message,
            Buttons = buttons.Object,
            Decline = new ButtonController(decline, decline.Object.GetComponentInChildren<Label>()!),
            Confirm = new ButtonController(confirm, confirm.Object.GetComponentInChildren<Label>()!),
        }).Object;
    }
}
