using MorvaneWorld.Account;

namespace MorvaneWorld.Content.Account;

/// <summary>The sign-in screens.</summary>
public static class SignInTemplates
{
    /// <param name="isJoined">Whether the accounts are on a server that the player joined. It can be another person's on the same computer.</param>
    /// <param name="device">Null for the one in the data folder.</param>
    public static Installer Installer(Uri accounts, bool isJoined = false, DeviceId? device = null) => new AuthenticationInstaller(
        new AuthenticationSettings(ShowLoginWindowOnAppRunCount: 100), accounts, device, PreGameView, () => AccountQuestion(
            !isJoined ? null : accounts.IsLoopback ? "UI/SIGN_IN/SAME_COMPUTER" : "UI/SIGN_IN/OTHER_SERVER"));

    /// <summary>
    /// Differs from Window in its frame and component: this one dims what lies behind it and has
    /// its own place in the canvas order.
    /// </summary>
    public static SceneObject PreGameView()
    {
        var canvas = Canvas(
            "Sign-in before the game",
            CanvasOrder.PreGameSignIn,
            Dim(),
            Choice(out var account, out var guest, out var policy).Appears());
        canvas.Columns = 2;
        return canvas.With(new PreGameLoginView { Canvas = canvas, Account = account, Guest = guest, Policy = policy }).Object;
    }

    public static SceneObject Window()
    {
        // Choice makes new controls on each call, so this window shares none with the screen
        // before the game.
        var canvas = WindowFrames.Moving("Sign-in", Choice(out var account, out var guest, out var policy));
        canvas.Columns = 2;
        return canvas.With(new LoginWindow { Canvas = canvas, Account = account, Guest = guest, Policy = policy }).Object;
    }

    /// <param name="warning">Key of the text that says who receives the address. Null for the player's own server.</param>
    public static SceneObject AccountQuestion(string? warning)
    {
        // Without a warning, a default entry takes the place of that line. The consequence and
        // problem texts start empty and are handed to the AccountBox, which also gets the field
        // and both buttons.
        var canvas = Canvas(
            "Account",
            CanvasOrder.OtherPrograms,
            Dim(),
            Panel(
                Title(Texts.Translate("UI/SIGN_IN/MAIL_TITLE")).Centered(),
                Divider(),
                Text("").Centered().Out(out var consequence),
                warning is null ? default : Text(Texts.Translate(warning)).Centered(),
                Field(Texts.Translate("UI/SIGN_IN/MAIL_HINT")).Out(out var mail),
                Note("").Centered().In(Palette.EmberLit).Out(out var problem),
                Row(
                    Gap,
                    Button(Texts.Translate("COMMON/CANCEL")).Grow().Out(out var cancel),
                    PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Grow().Out(out var accept)))
                .Fit(width: false).Width(945).Pin(Anchor.Center).Appears());
        // The escape key is tied to the cancel button, so it takes the same way out as a click.
        return canvas.With(new OverlayEscapeKey(cancel))
            .With(new AccountBox { Canvas = canvas, Consequence = consequence, Mail = mail, Problem = problem, Accept = accept, Cancel = cancel }).Object;
    }

    /// <summary>
    /// Hands the two buttons and the policy text back to the caller, which must put them into its
    /// own component; nothing here reacts to a click.
    /// </summary>
    private static Column Choice(out Button account, out Button guest, out LinkedText policy)
    {
        var question = Column(
            Gap,
            Image(IconBook.Get("character"), 170).Across(Align.Center),
            Title(Texts.Translate("UI/SIGN_IN/TITLE")).Centered(),
            Divider(),
            Text(Texts.Translate("UI/POPUP/AUTHENTICATION/DESCRIPTION")).Centered());
        // The policy text is empty at first; its LinkedText goes out to the caller so that it can
        // be filled later.
        var answers = Column(
            Gap,
            Space(8),
            PrimaryButton(Texts.Translate("UI/SIGN_IN/ACCOUNT")).Out(out account),
            Button(Texts.Translate("UI/SIGN_IN/GUEST")).Out(out guest),
            Small("").Centered().With(new LinkedText().Out(out policy)));
        return Panel().Halves(945, question, answers);
    }
}
