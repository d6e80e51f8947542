using MorvaneWorld.Content.Icons;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Startup;

/// <summary>Shows why the game cannot start. Uses only the host, because there may be no scope.</summary>
public static class StartFailureScreen
{
    public static SceneObject Show(string reason)
    {
        GameTexts.Load();
        var canvas = Canvas(
            "Start failed",
            CanvasOrder.OtherPrograms,
            Box(BoxStyle.Empty.Filled(Palette.Night)).Stretch(),
            Panel(
                Image(IconBook.Get("warning"), 190).Across(Align.Center),
                Title(Texts.Translate("UI/START_FAILED/TITLE")).Centered(),
                Divider(),
                Text(LocalizationHelper.WithoutMarks(reason)).Centered(),
                Space(8),
                PrimaryButton(Texts.Translate("UI/QUIT/CONFIRM")).Out(out var quit))
                .Fit(width: false).Width(945).Pin(Anchor.Center));
        quit.OnClick(Host.Current.Quit);
        canvas.Object.Add(new QuitKeys());
        return canvas.Object;
    }

    private sealed class QuitKeys : Component
    {
        protected override void OnUpdate()
        {
            if (Host.Current.Input is { } input && (input.IsPressed(Key.Return) || input.IsPressed(Key.Escape)))
                Host.Current.Quit();
        }
    }
}
