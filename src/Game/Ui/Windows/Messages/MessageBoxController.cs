/*
 * Fills a message box from its content and closes it as its style demands. OnInitialized gives
 * both buttons a common first step that closes the window, so LoadData only has to exchange their
 * texts and own actions. For Info it also starts a routine that closes the box after two seconds,
 * which CleanUp stops.
 */
using System.Collections;

namespace MorvaneWorld.Ui;

public sealed class MessageBoxController : Window<MessageBoxContent>
{
    private const float InfoSeconds = 2f;

    private Routine? disappearing;

    public required SceneObject WarningIcon { get; init; }

    public required Label Title { get; init; }

    public required Label Message { get; init; }

    public required SceneObject Buttons { get; init; }

    /// <summary>The button on the left.</summary>
    public required ButtonController Decline { get; init; }

    public required ButtonController Confirm { get; init; }

    /// <summary>
    /// Closing comes before the button's own action, so an action that opens another window runs
    /// when this one has already been told to close.
    /// </summary>
    protected override void OnInitialized() => Decline.OnButtonClickedAction = Confirm.OnButtonClickedAction = () => Close();

    protected override void LoadData(MessageBoxContent data)
    {
        WarningIcon.ActiveSelf = data.ShowWarningIcon;
        Title.Text = data.Title;
        Message.Text = data.Message;
        var hasButtons = data.Style is MessageBoxStyle.Ok or MessageBoxStyle.YesNo;
        Buttons.ActiveSelf = hasButtons;
        if (data.Style == MessageBoxStyle.YesNo)
            Decline.Activate(data.DeclineButtonText, data.OnDeclineAction);
        else
            Decline.Deactivate();
        if (hasButtons)
            Confirm.Activate(data.ConfirmButtonText, data.OnConfirmAction);
        else
            Confirm.Deactivate();
        BackButton?.Object.ActiveSelf = data.Style == MessageBoxStyle.Info;
        if (data.Style == MessageBoxStyle.Info)
            disappearing = StartRoutine(Disappear());
        base.LoadData(data);
    }

    /// <summary>
    /// A routine left running could close the next message too early.
    /// </summary>
    protected override void CleanUp() => disappearing?.Stop();

    private IEnumerator Disappear()
    {
        yield return Wait.RealSeconds(InfoSeconds);
        Close();
    }
}
