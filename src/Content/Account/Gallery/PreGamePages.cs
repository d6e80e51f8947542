/*
 * Shows the account and consent screens one by one in the gallery, with sample content in place of
 * a running game. In each page, Build creates the screen from its template and keeps the component
 * in a field, and Opened then fills or shows it. Opened therefore relies on Build having run, and
 * in two pages Install deals with the services that the screen or the page needs.
 */
using MorvaneWorld.Account;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Account;

public sealed class PolicyPage : InterfacePage
{
    /// <summary>
    /// Has no value until Build has run.
    /// </summary>
    private PreGamePopup popup = null!;

    public override string Name => "policy-question";

    public override string About => "The privacy policy at the first start";

    protected override Part Build()
    {
        popup = ConsentTemplates.Popup().Require<PreGamePopup>();
        return popup;
    }

    /// <summary>
    /// Accepting closes the popup, as there is no game start to continue with here.
    /// </summary>
    protected override void Opened() => popup.Show(new PreGamePopupContent(
        Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"),
        Texts.Translate("UI/POPUP/PRIVACY_POLICY/MESSAGE"),
        Texts.Translate("COMMON/ACCEPT"),
        popup.Close)
    {
        Icon = IconBook.Get("privacy"),
        Links = ["https://morvane.example/privacy", "https://morvane.example/terms"],
    });
}

public sealed class MobileDataPage : InterfacePage
{
    private PreGamePopup popup = null!;

    public override string Name => "mobile-data";

    public override string About => "The question before a large download over a metered network";

    protected override Part Build()
    {
        popup = ConsentTemplates.Popup().Require<PreGamePopup>();
        return popup;
    }

    /// <summary>
    /// The size is a fixed sample, formatted and put in place of tag 0 of the message.
    /// </summary>
    protected override void Opened() => popup.Show(new PreGamePopupContent(
        Texts.Translate("UI/POPUP/MOBILE_DATA/TITLE"),
        LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/MOBILE_DATA/MESSAGE"), 0, SizeFormatter.FormatSize(50_541_363, 1)),
        Texts.Translate("UI/POPUP/MOBILE_DATA/ACCEPT"),
        popup.Close)
    {
        // Unlike the policy question, this one sets a text for the dismiss button and has no
        // links.
        Icon = IconBook.Get("warning"),
        DismissText = Texts.Translate("UI/POPUP/MOBILE_DATA/WAIT"),
    });
}

public sealed class SignInPage : InterfacePage
{
    private PreGameLoginView view = null!;

    public override string Name => "sign-in";

    public override string About => "The choice before the game, when an account cannot be found again";

    protected override Part Build()
    {
        view = SignInTemplates.PreGameView().Require<PreGameLoginView>();
        return view;
    }

    /// <summary>
    /// Supplies sample policy addresses through the container; the third address stays empty.
    /// </summary>
    protected override void Install(Container services) =>
        services.BindInstance(new PrivacyPolicySettings("https://morvane.example/terms", "https://morvane.example/privacy", ""));

    protected override void Opened() => view.Show();
}

public sealed class AccountPage : InterfacePage
{
    private AccountBox box = null!;
    /// <summary>
    /// Taken from the container in Install, which must run before Opened fires a signal.
    /// </summary>
    private SignalBus signals = null!;

    public override string Name => "account-question";

    public override string About => "Asks for the address of an account, in somebody else's world";

    protected override Part Build()
    {
        // With a key for the warning, the template includes the optional line about somebody
        // else's server.
        box = SignInTemplates.AccountQuestion("UI/SIGN_IN/SAME_COMPUTER").Require<AccountBox>();
        return box;
    }

    protected override void Install(Container services) => signals = services.Signals;

    protected override void Opened()
    {
        // Fired before the question opens, so that a player name is already known by then.
        signals.Fire(new PlayerNameUpdatedSignal("Wilhelmina13"));
        // The page has no use for the answer, so the task is not awaited. The first argument shows
        // the question as it looks after a refusal.
        _ = box.Ask(Texts.Translate("UI/SIGN_IN/REFUSED"), CancellationToken.None);
    }
}
