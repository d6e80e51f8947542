namespace MorvaneWorld.Shop;

public enum PretendStoreAnswer
{
    Accept,
    Cancel,
    Decline,
    LeavePending,
    DoNotAnswer,

    /// <summary>For developers: cancels, and the store fails to initialise at the next start.</summary>
    FailNextStart,
}

/// <summary>The simulated store's dialog. It represents another program, so it is above the input blocker.</summary>
public sealed class PretendStoreDialog : Component
{
    private Action<PretendStoreAnswer>? onAnswer;

    public required Label ProductLabel { get; init; }

    public required Label PriceLabel { get; init; }

    public required IReadOnlyDictionary<PretendStoreAnswer, Button> Buttons { get; init; }

    public bool IsOpen => onAnswer is not null;

    public void Ask(ProductMetadata product, Action<PretendStoreAnswer> answered)
    {
        ProductLabel.Text = product.LocalizedTitle;
        PriceLabel.Text = product.LocalizedPriceString;
        onAnswer = answered;
        Object.ActiveSelf = true;
    }

    private void Construct()
    {
        foreach (var (answer, button) in Buttons)
            button.OnClick(() => Answer(answer));
        Object.ActiveSelf = false;
    }

    private void Answer(PretendStoreAnswer answer)
    {
        var answered = onAnswer;
        onAnswer = null;
        Object.ActiveSelf = false;
        answered?.Invoke(answer);
    }
}
