using MorvaneWorld.Player;

namespace MorvaneWorld.Account;

/// <summary>Asks for the e-mail address of an account, above all other UI.</summary>
public sealed class AccountBox : Component
{
    private TaskCompletionSource<string?>? question;

    public required UiCanvas Canvas { get; init; }

    /// <summary>Says which player a new address takes over.</summary>
    public required Label Consequence { get; init; }

    public required TextField Mail { get; init; }

    public required Label Problem { get; init; }

    public required Button Accept { get; init; }

    public required Button Cancel { get; init; }

    /// <summary>Returns the address, or null if the player cancelled.</summary>
    /// <param name="problem">The error of the previous attempt, or an empty text.</param>
    public async Task<string?> Ask(string problem, CancellationToken cancellation)
    {
        var asked = question = new TaskCompletionSource<string?>();
        // After a refusal the address can be corrected, but not days later.
        if (problem.Length == 0)
            Mail.Text = "";
        Problem.Text = problem;
        Canvas.Object.ActiveSelf = true;
        Mail.Activate();
        await using (cancellation.Register(() => asked.TrySetCanceled(cancellation)))
            return await asked.Task;
    }

    public void Close() => Canvas.Object.ActiveSelf = false;

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<PlayerNameUpdatedSignal>(update => ShowConsequence(update.NewName));
        ShowConsequence(name: "");
        Accept.OnClick(() => Answer(Mail.Text));
        Cancel.OnClick(() => Answer(null));
        Mail.Submitted += Answer;
        Mail.Changed += _ => Problem.Text = "";
        Close();
    }

    private void ShowConsequence(string name) => Consequence.Text = name.Length == 0
        ? Texts.Translate("UI/SIGN_IN/TAKES_GUEST")
        : LocalizationHelper.ReplaceTag(Texts.Translate("UI/SIGN_IN/TAKES_PLAYER"), 0, LocalizationHelper.WithoutMarks(name));

    private void Answer(string? mail) => question?.TrySetResult(mail);
}
