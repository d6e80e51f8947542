/*
 * Supplies sample contents for message boxes, popups and onboarding windows, one page for each
 * sample. A page holds no layout: the type of its content decides which window shows it, so pages
 * that share a content type differ only in the values they pass. For popups, the entry of that
 * type in PopupWindows decides which buttons, checkbox and icon slot exist, and the page fills
 * them through PopupProperty keys. Content is computed, so each read creates a new object and
 * translates its texts again.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Onboarding;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Ui;

public sealed class MessagePage : WindowPage
{
    public override string Name => "message";

    public override string About => "A plain question with two answers";

    protected override IWindowContent Content => new MessageBoxContent(
        Texts.Translate("UI/QUIT/TITLE"), Texts.Translate("UI/QUIT/MESSAGE"), Texts.Translate("UI/QUIT/STAY"), null,
        Texts.Translate("UI/QUIT/CONFIRM"), null);
}

public sealed class WarningMessagePage : WindowPage
{
    public override string Name => "message-warning";

    public override string About => "A warning without buttons";

    /// <summary>
    /// Uses the overload that takes a style and an icon flag in place of answers, so no button
    /// texts are passed.
    /// </summary>
    protected override IWindowContent Content => new MessageBoxContent(
        Texts.Translate("UI/QUIT/TITLE"), Texts.Translate("UI/POPUP/STAY_SAFE/INFO"), MessageBoxStyle.Cover, showWarningIcon: true);
}

public sealed class SimplePopupPage : WindowPage
{
    public override string Name => "popup-simple";

    public override string About => "A question without a title";

    /// <summary>
    /// Only the accepting answer needs a text here, because the template labels the cancel button
    /// itself. Tag 0 of the translated sentence is replaced by a sample player name; without that
    /// step the tag would stay in the text.
    /// </summary>
    protected override IWindowContent Content => new SimplePopupTemplate.Content { LosesSomething = true }
        .Add(PopupProperty.Text01, LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/FRIEND_REMOVE/DESCRIPTION"), 0, "Aldra"))
        .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/CONTINUE"));
}

public sealed class PicturePopupPage : WindowPage
{
    public override string Name => "popup-picture";

    public override string About => "A warning with a picture";

    /// <summary>
    /// AcceptButton is added twice, first with its label and then with the width from
    /// SpeedReminder, so this page follows a change of that width. The additional button of this
    /// window type gets no values here, unlike in SafetyReminderPage.
    /// </summary>
    protected override IWindowContent Content => new ImageDescriptionOneButtonPopupTemplateWindow.Content()
        .Add(PopupProperty.MainIcon, IconBook.Get("speed"))
        .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/DRIVING_WARNING/HEADER"))
        .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/DRIVING_WARNING/DESCRIPTION"))
        .Add(PopupProperty.AcceptButton, Texts.Translate("UI/POPUP/DRIVING_WARNING/PASSENGER"))
        .Add(PopupProperty.AcceptButton, SpeedReminder.ButtonWidth);
}

public sealed class PermissionPopupPage : WindowPage
{
    public override string Name => "popup-permission";

    public override string About => "Asks for a permission";

    /// <summary>
    /// This window type has the small icon slot, and its cancel button is labelled by the template.
    /// </summary>
    protected override IWindowContent Content => new PermissionPopupTemplate.Content()
        .Add(PopupProperty.MainIcon, IconBook.Get("gallery"))
        .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/GALERRY_PERMISSION/HEADER"))
        .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/GALERRY_PERMISSION/MESSAGE"))
        .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/ACCEPT"));
}

public sealed class DecisionPopupPage : WindowPage
{
    public override string Name => "popup-decision";

    public override string About => "A decision that must be confirmed by a checkbox";

    /// <summary>
    /// The Toggle text goes to the checkbox, which only this popup type has. The cancel button
    /// again comes labelled from the template.
    /// </summary>
    protected override IWindowContent Content => new CrucialDecisionPopupTemplateWindow.Content()
        .Add(PopupProperty.MainIcon, IconBook.Get("delete"))
        .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/TITLE"))
        .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/MESSAGE"))
        .Add(PopupProperty.Toggle, Texts.Translate("UI/POPUP/DELETE_ACCOUNT_INFO/UNDERSTAND"))
        .Add(PopupProperty.AcceptButton, Texts.Translate("UI/PANELS/SETTINGS/DELETE_ACCOUNT_BUTTON"));
}

public sealed class LongPopupPage : WindowPage
{
    public override string Name => "popup-long";

    public override string About => "A text that scrolls when there is too much of it";

    /// <summary>
    /// Joins nine copies of the same text with blank lines, which makes it long enough to scroll in
    /// any language with a text of normal length. This is the popup type whose Text01 sits in a
    /// scroll view.
    /// </summary>
    protected override IWindowContent Content => new ImageScrollingTextPopupTemplateWindow.Content()
        .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/STAY_SAFE/TITLE"))
        .Add(PopupProperty.Text01, string.Join("\n\n", Enumerable.Repeat(Texts.Translate("UI/POPUP/STAY_SAFE/INFO"), 9)))
        .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/OK"));
}

public sealed class OnboardingPage : WindowPage
{
    public override string Name => "onboarding";

    public override string About => "The onboarding pages";

    protected override IWindowContent Content => new FtuxOnboardingWindowData(FtuxType.Starting);
}

public sealed class OnboardingLessonPage : WindowPage
{
    public override string Name => "onboarding-lesson";

    public override string About => "The hints of the first visit to the workshop";

    /// <summary>
    /// Has the same content type as OnboardingPage; only the FtuxType selects other hints.
    /// </summary>
    protected override IWindowContent Content => new FtuxOnboardingWindowData(FtuxType.Alchemy);
}

public sealed class SafetyReminderPage : WindowPage
{
    public override string Name => "safety-reminder";

    public override string About => "The first window of each start, with the keys and two buttons";

    /// <summary>
    /// Shares its window type with PicturePopupPage, but also fills the second text and the
    /// additional button, which takes a label and an icon under the same key.
    /// </summary>
    protected override IWindowContent Content => new ImageDescriptionOneButtonPopupTemplateWindow.Content()
        .Add(PopupProperty.Header, Texts.Translate("UI/POPUP/STAY_SAFE/TITLE"))
        .Add(PopupProperty.MainIcon, IconBook.Get("shield"))
        .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/STAY_SAFE/INFO"))
        .Add(PopupProperty.Text02, Texts.Translate("UI/POPUP/STAY_SAFE/KEYS"))
        .Add(PopupProperty.AdditionalButton, Texts.Translate("COMMON/SETTINGS"))
        .Add(PopupProperty.AdditionalButton, IconBook.Get("settings"))
        .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/OK"));
}
