/*
 * Builds the window for message boxes with empty labels and hands all parts to a
 * MessageBoxController, which works with them from then on.
 */
namespace MorvaneWorld.Content.Ui;

public static class MessageWindows
{
    public static SceneObject MessageBox()
    {
        // The invisible button comes before the panel and so lies behind it, where it receives
        // clicks beside the panel. The row's padding is GroupGap - Gap because the column already
        // adds one Gap above it.
        var canvas = WindowFrames.Plain(
            "Message",
            InvisibleButton("Anywhere").Stretch().Out(out var anywhere),
            Panel().WithIcon(945, Image(IconBook.Get("warning"), 170).Out(out var warning), Column(
                Gap,
                Title("").Centered().Out(out var title),
                Divider(),
                Text("").Centered().Out(out var message),
                Row(Gap, Button("").OnPurpose().Grow().Compact().Out(out var decline),
                    PrimaryButton("").Grow().Compact().Out(out var confirm))
                    .Place(Align.Center).Pad(new Edges(0, GroupGap - Gap, 0, 0)).Out(out var buttons))));
        canvas.Columns = 2;
        // The button labels are looked up among the children, so both buttons need a label even
        // while their text is empty.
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
