/*
 * Connects the controls of the settings page to the stored settings, the account and the friend
 * code. OnInitialized binds the controls and subscribes to events, while LoadData refreshes what
 * may have changed since the page was last shown. Login results and friend updates refresh the
 * same labels through UpdateLoginInfo and ShowPlayerCode. CleanUp writes the saved keys out, and
 * OnDestroyed detaches from the friends module.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Friends;
using MorvaneWorld.Hud;
using MorvaneWorld.Onboarding;
using MorvaneWorld.World;

namespace MorvaneWorld.Options;

/// <summary>The settings, including the account. Every control saves its setting immediately.</summary>
public sealed class SettingsWindow : Window<SettingsData>
{
    [Inject] private IGameSettingsProvider settings = null!;
    /// <summary>
    /// Used directly only for the choice to keep the menu open; the other controls go through the
    /// settings provider.
    /// </summary>
    [Inject] private IPersistentDataController preferences = null!;
    [Inject] private AuthenticationModule authentication = null!;
    [Inject] private IAccountDeletionProcessor accountDeletion = null!;
    [Inject] private IFriendsModule friends = null!;
    /// <summary>
    /// Supplies the addresses of the support page, the privacy policy and the terms of service.
    /// </summary>
    [Inject] private PrivacyPolicySettings policy = null!;
    [Inject] private Texts texts = null!;

    public required Toggle Sound { get; init; }

    public required Toggle Music { get; init; }

    public required Toggle BatterySaver { get; init; }

    public required Toggle Analytics { get; init; }

    public required Toggle KeepMenuOpen { get; init; }

    public required Slider Quality { get; init; }

    public required Label QualityName { get; init; }

    /// <summary>Shows the account, or tells guests when they need one.</summary>
    public required Label Account { get; init; }

    public required Button SignIn { get; init; }

    public required Button SignOut { get; init; }

    public required Button DeleteAccount { get; init; }

    /// <summary>The player's friend code.</summary>
    public required Label PlayerCode { get; init; }

    public required Button CopyCode { get; init; }

    public required DelayedButton Support { get; init; }

    public required DelayedButton PrivacyPolicy { get; init; }

    public required LinkedText Policy { get; init; }

    public required Label Version { get; init; }

    public required ScrollView Scroll { get; init; }

    protected override void OnInitialized()
    {
        Sound.Follow(settings.Sound());
        Music.Follow(settings.Music());
        BatterySaver.Follow(settings.BatterySaver());
        Analytics.Follow(settings.Analytics());
        // The name comes from the tier that the provider reports after the change, not from the
        // slider's number.
        Quality.Follow(settings.Quality(), () => QualityName.Text = Texts.Translate(settings.QualityTier().Name));

        // A key that was never saved counts as off.
        KeepMenuOpen.SetQuietly(preferences.GetKey<bool>(SettingsProperty.KEEP_MENU_OPEN, out var isKept) && isKept);
        KeepMenuOpen.OnChange(SaveKeepMenuOpen);
        // Setting the toggle quietly does not run the handler, so it is called here once. This
        // stores the default if the key was missing and announces the current choice to listeners.
        SaveKeepMenuOpen(KeepMenuOpen.IsOn);

        SignIn.OnClick(() => authentication.TryToLogin(LoginMethod.Account));
        SignOut.OnClick(AskToSignOut);
        DeleteAccount.OnClick(accountDeletion.BeginAccountDeletionProcess);
        CopyCode.OnClick(Copy);
        Support.OnDelayedClick.Add(OpenHelp);
        PrivacyPolicy.OnDelayedClick.Add(() => SignalBus.OpenPage(policy.PrivacyPolicyUrl));
        Version.Text = ApplicationInfo.BUILD_VERSION;
        SignalBus.Subscribe<LoginResultSignal>(OnLoginResult);
        // The code can arrive or change while the window exists. OnDestroyed must remove this
        // handler.
        friends.AllFriendsUpdatedEvent += ShowPlayerCode;
    }

    protected override void LoadData(SettingsData data)
    {
        SignalBus.SafeFire(new CloseMenuSignal());
        // The player may have signed in or out since the window was last shown.
        UpdateLoginInfo();
        // The event reports only later updates, so the code known by now is shown directly. The
        // handler ignores both arguments.
        ShowPlayerCode(this, EventArgs.Empty);
        // Removes what it said about the browser the last time.
        Policy.SetText(Texts.Translate("UI/POPUP/AUTHENTICATION/POLICY_MESSAGE"), [policy.TermOfServiceUrl, policy.PrivacyPolicyUrl]);
        Scroll.ResetToTop();
        base.LoadData(data);
    }

    /// <summary>Not within the next minute, because a power failure would undo what the player has changed.</summary>
    protected override void CleanUp() => preferences.SaveData(force: true);

    protected override void OnDestroyed()
    {
        // Otherwise the friends module would keep a reference to the destroyed window and go on
        // calling it.
        friends.AllFriendsUpdatedEvent -= ShowPlayerCode;
        base.OnDestroyed();
    }

    /// <summary>Without a browser, the game's own help pages.</summary>
    private void OpenHelp()
    {
        // Tag 0 in the support address is replaced by the language code. The invariant lower case
        // keeps the address independent of the system's culture: Turkish rules would turn "I" into
        // a dotless letter.
        if (!WebPages.Open(LocalizationHelper.ReplaceTag(policy.SupportUrl, 0, texts.Current.Code.ToLowerInvariant())))
            SignalBus.SafeFire(new ShowWindow(new FtuxOnboardingWindowData(FtuxType.Starting), hideCurrentWindow: true));
    }

    /// <summary>
    /// Serves both as the toggle's handler and for the initial announcement. The key is saved
    /// before the signal, so listeners that read it find the new value.
    /// </summary>
    private void SaveKeepMenuOpen(bool keep)
    {
        preferences.SaveKey(SettingsProperty.KEEP_MENU_OPEN, keep);
        SignalBus.SafeFire(new KeepMenuOpenChangedSignal(keep));
    }

    private void OnLoginResult(LoginResultSignal result)
    {
        // A failed login leaves the account as it was shown.
        if (result.IsSuccess)
            UpdateLoginInfo();
    }

    private void UpdateLoginInfo()
    {
        // One query decides the label and both buttons, so exactly one of SignIn and SignOut is
        // active.
        var isSignedIn = authentication.IsSignedIn();
        Account.Text = isSignedIn
            ? $"{Texts.Translate("COMMON/USER_ID_LABEL")}: {authentication.GetUserEmail()}"
            : Texts.Translate("UI/POPUP/AUTHENTICATION/DESCRIPTION");
        SignIn.Object.ActiveSelf = !isSignedIn;
        SignOut.Object.ActiveSelf = isSignedIn;
    }

    /// <summary>Asks first, because the game continues with another character, which could look like lost progress.</summary>
    private void AskToSignOut()
    {
        // Nothing happens to the account until the player accepts, which fires the logout signal.
        // Cancelling only closes this popup, which is why its handler needs the content object
        // itself.
        var popup = new SimplePopupTemplate.Content();
        popup.Add(PopupProperty.Header, Texts.Translate("UI/POPUP/SIGN_OUT/TITLE"))
            .Add(PopupProperty.Text01,
                LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/SIGN_OUT/DESCRIPTION"), 0,
                    LocalizationHelper.WithoutMarks(authentication.GetUserEmail() ?? "")))
            .Add(PopupProperty.CancelButton, () => SignalBus.SafeFire(new CloseWindow(popup)))
            .Add(PopupProperty.AcceptButton, Texts.Translate("UI/PANELS/SETTINGS/SIGN_OUT"))
            .Add(PopupProperty.AcceptButton, () => SignalBus.Fire(new UserLogoutOutSignal()));
        SignalBus.SafeFire(new ShowWindow(popup, hideCurrentWindow: true));
    }

    private void ShowPlayerCode(object? sender, EventArgs none)
    {
        // Also the friends module's event handler, hence the signature. With an empty code, the
        // copy button is disabled, so that it cannot overwrite the clipboard with nothing.
        PlayerCode.Text = friends.MyCode;
        CopyCode.Interactable = PlayerCode.Text.Length > 0;
    }

    private void Copy()
    {
        // Copies the label's text, so the clipboard receives just what the player sees.
        Host.Current.Input.Clipboard.Text = PlayerCode.Text;
        SignalBus.ShowAnswer("NOTIFICATIONS/MORVANE_ID_COPIED");
    }
}
