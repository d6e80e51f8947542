namespace MorvaneWorld.Content.Startup;

/// <summary>Shows what is wrong before the game starts. Uses only the host, because there may be no scope.</summary>
public static class StartFailureScreen
{
    /// <param name="title">The key of the title's text.</param>
    /// <param name="onPlay">Lets the player start the game nevertheless. Null if that is impossible.</param>
    public static SceneObject Show(string reason, string title = "UI/START_FAILED/TITLE", Action? onPlay = null)
    {
        GameTexts.Load();
        var leave = Texts.Translate("UI/QUIT/CONFIRM");
        var quit = onPlay is null ? PrimaryButton(leave) : Button(leave);
        var buttons = Row(Gap, quit.Grow().Compact()).Place(Align.Center);
        if (onPlay is not null)
            buttons.Holds(PrimaryButton(Texts.Translate("UI/MAP_FILE/PLAY")).Grow().Compact().OnClick(onPlay));
        var canvas = Canvas(
            "Start failed",
            CanvasOrder.OtherPrograms,
            Box(BoxStyle.Empty.Filled(Palette.Night)).Stretch(),
            Panel().WithIcon(945, Image(IconBook.Get("warning"), 190), Column(
                Gap,
                Title(Texts.Translate(title)).Centered(),
                Divider(),
                Text(LocalizationHelper.WithoutMarks(reason)).Centered(),
                Space(8),
                buttons)));
        canvas.Columns = 2;
        quit.OnClick(Host.Current.Quit);
        canvas.Object.Add(new Keys());
        return canvas.Object;
    }

    private sealed class Keys : Component
    {
        protected override void OnUpdate()
        {
            if (Host.Current.Input.IsPressed(Key.Escape))
                Host.Current.Quit();
        }
    }
}
