/*
 * Offers three pages for the questions that come before the game, each built from the same
 * template that its feature provides. Every Build follows one path: load the texts, create the
 * view, write the translated texts into its component and return it. No account service or server
 * takes part, so states such as a refused sign-in are written straight into the view.
 */
using MorvaneWorld.Content.Features;
using MorvaneWorld.Content.Icons;
using MorvaneWorld.Core;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Ui;
using MorvaneWorld.Ui;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Gallery;

public sealed class PolicyPage : InterfacePage
{
    public override string Name => "policy-question";

    public override string About => "What a first start asks";

    protected override Part Build()
    {
        // Must precede the Translate calls, which need the current texts. Load keeps its result
        // for the host, so later pages get the same texts without reading the files again.
        GameTexts.Load();
        var popup = ConsentFeature.Popup();
        // Accepting runs an empty callback, so the page records no consent.
        popup.Require<PreGamePopup>().Show(new PreGamePopupContent(
            Texts.Translate("UI/POPUP/PRIVACY_POLICY/HEADER"),
            Texts.Translate("UI/POPUP/PRIVACY_POLICY/MESSAGE"),
            Texts.Translate("COMMON/ACCEPT"),
            () => { })
        {
            Icon = IconBook.Get("privacy"),
            Links = ["https://morvane.example/privacy", "https://morvane.example/terms"],
        });
        return popup;
    }
}

public sealed class SignInPage : InterfacePage
{
    public override string Name => "sign-in";

    public override string About => "The choice before the game, when an account cannot be found again";

    protected override void Install(Container services) => services.BindInstance(new PrivacyPolicySettings("", "", ""));

    protected override Part Build()
    {
        GameTexts.Load();
        var view = SignInFeature.PreGameView();
        // Writes the policy text directly into the finished view; the array supplies the targets
        // for its two links.
        view.Require<PreGameLoginView>().Policy.SetText(Texts.Translate("UI/POPUP/AUTHENTICATION/POLICY_MESSAGE"), ["", ""]);
        return view;
    }
}

public sealed class AccountPage : InterfacePage
{
    public override string Name => "account-question";

    public override string About => "Asks for the address of an account";

    protected override Part Build()
    {
        GameTexts.Load();
        var box = SignInFeature.AccountQuestion();
        // Shows the refusal at once, without an attempt to sign in, so that the layout with an
        // error can be seen.
        box.Require<AccountBox>().Problem.Text = Texts.Translate("UI/SIGN_IN/REFUSED");
        return box;
    }
}
