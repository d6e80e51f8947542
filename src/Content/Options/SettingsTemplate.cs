/*
 * Builds the settings window from groups of rows. Build creates the elements, collects the ones
 * that have a function through Out, and gives them to two components on the same canvas:
 * SettingsCard arranges the panel for the window's width, and SettingsWindow works with the
 * controls. Small helpers make the rows that recur, such as a switch with its text or a selector
 * with arrows. The rows for language, background and full screen carry their own components, so
 * SettingsWindow gets no reference to them.
 */
using MorvaneWorld.Enviro;
using MorvaneWorld.Hud;
using MorvaneWorld.Options;

namespace MorvaneWorld.Content.Options;

public static class SettingsTemplate
{
    /// <summary>
    /// Must equal the number of tiers in OptionsFeature.Settings. The slider counts from 0, so
    /// three tiers give the steps 0, 1 and 2.
    /// </summary>
    private const int QualityTiers = 3;

    public static SceneObject Build()
    {
        var content = SplitColumn(
            Group(
                "SOUND",
                Choice("MUSIC", out var music),
                Choice("SOUNDS", out var sound)),
            Group(
                "PICTURE",
                Row(Gap, Text(Translate("QUALITY")).Grow(), Text("").In(Palette.EmberLit).Out(out var qualityName)),
                StepSlider(0, QualityTiers - 1).Out(out var quality),
                Row(Gap, Text(Translate("FULL_SCREEN")), InlineKey("F11"), Spring(), Switch().With(new FullScreenToggle())).Out(out var fullScreen),
                Choice("BATTERY_SAVER", out var batterySaver),
                Background()),
            Group("LANGUAGE", Language()),
            Group(
                "ACCOUNT",
                Text("").Out(out var account),
                Button(Texts.Translate("UI/SIGN_IN/ACCOUNT")).Compact().Out(out var signIn),
                Button(Translate("SIGN_OUT")).Compact().Out(out var signOut),
                Card(
                    Row(Gap, Column(2, Small(Translate("CODE")), Title("").OneLine().ShrinkTo(34).Out(out var code)).Grow(),
                        Button(Translate("COPY")).Out(out var copy)))),
            Group(
                "MORE",
                Choice("KEEP_MENU_OPEN", out var keepMenuOpen),
                Choice("ANALYTICS", out var analytics),
                Row(Gap, LinkButton(Translate("SUPPORT")).Grow().Out(out var support),
                    LinkButton(Translate("PRIVACY")).Grow().Out(out var privacy)),
                DangerButton(Texts.Translate("UI/PANELS/SETTINGS/DELETE_ACCOUNT_BUTTON")).Compact().Out(out var delete),
                Small("").Centered().With(new LinkedText().Out(out var policy)),
                Small("").Centered().Out(out var version)));
        var scroll = Scroll(Gap, content, Space(8));
        // The key for the settings presses this button too, so it closes the window as a click
        // does.
        var close = IconButton(IconBook.Get("close"), 100).Explained(CloseTerm).With(new PressedByKey(BottomMenu.SettingsKey));
        // The empty space at the left is as wide as the close button, 100, so that the name stands
        // in the middle of the row. Both must change together.
        var panel = Panel(Row(Gap, Space(100), Name(Texts.Translate("COMMON/SETTINGS")).Grow(), close), Divider(), scroll.FadesBelow().Grow());
        // Acts through the close button, so a click beside the panel closes the window in the same
        // way. SettingsCard enables it only in a wide window.
        var outside = new OutsideClick(close, isSilent: true);
        // The outside area comes before the panel and so lies behind it. Otherwise it would cover
        // the controls.
        var canvas = WindowFrames.Plain("Settings", Element<Image>("Outside").With(outside).Stretch(), panel);
        canvas.Area = CanvasArea.Window;
        // Gets the whole row of the full screen switch, not just the switch, so that a narrow
        // window hides the text and the key as well.
        canvas.With(new SettingsCard
        {
            Panel = panel.Rect,
            List = scroll,
            Content = content,
            Outside = outside,
            FullScreen = fullScreen.Object,
        });
        return canvas.With(new SettingsWindow
        {
            Canvas = canvas,
            BackButton = close,
            Sound = sound,
            Music = music,
            BatterySaver = batterySaver,
            Analytics = analytics,
            KeepMenuOpen = keepMenuOpen,
            Quality = quality,
            QualityName = qualityName,
            Account = account,
            SignIn = signIn,
            SignOut = signOut,
            DeleteAccount = delete,
            PlayerCode = code,
            CopyCode = copy,
            Support = support,
            PrivacyPolicy = privacy,
            Policy = policy,
            Version = version,
            Scroll = scroll,
        }).Object;
    }

    /// <summary>
    /// Adds the path that the settings' terms share: "QUALITY" becomes
    /// "UI/PANELS/SETTINGS/QUALITY". Terms from elsewhere, such as the title, go to Texts directly.
    /// </summary>
    private static string Translate(string term) => Texts.Translate($"UI/PANELS/SETTINGS/{term}");

    /// <summary>
    /// The heading is a term, too, and is translated here, whereas the rows arrive complete.
    /// </summary>
    private static Column Group(string heading, params ReadOnlySpan<Part> rows) => Column(Gap, Section(Translate(heading))).Holds(rows);

    private static Row Choice(string term, out Toggle toggle) => Row(Gap, Text(Translate(term)).Grow(), Switch().Out(out toggle));

    /// <summary>
    /// Selector runs before the argument of With is evaluated, so the four parts are already set
    /// when the component takes them.
    /// </summary>
    private static Row Language() => Selector(out var left, out var name, out var right, out var confirm)
        .With(new LanguageSelector { LeftButton = left, RightButton = right, OptionName = name, ConfirmButton = confirm });

    private static Row Background() => Selector(out var left, out var name, out var right, out var confirm)
        .With(new BackgroundSelector { LeftButton = left, RightButton = right, OptionName = name, ConfirmButton = confirm });

    /// <summary>
    /// Builds only the row and gives its parts to the caller, which must connect them. The name
    /// starts empty and takes the space between the arrows, and a long one shrinks down to 34 to
    /// stay on one line.
    /// </summary>
    private static Row Selector(out Button left, out Label name, out Button right, out Button confirm) => Row(
        16,
        IconButton(IconBook.Get("back"), 100).Out(out left),
        Title("").Centered().OneLine().ShrinkTo(34).Grow().Out(out name),
        IconButton(IconBook.Get("forward"), 100).Out(out right),
        Button(Translate("APPLY")).Out(out confirm));
}
