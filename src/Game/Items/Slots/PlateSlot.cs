namespace MorvaneWorld.Items;

/// <summary>A reward on a plate, which stays dark and empty until the reward is shown.</summary>
public sealed class PlateSlot : NamedItemSlot
{
    private const float EmptyAlpha = 0.45f;
    private const float FillTime = 0.2f;

    public required Box Plate { get; init; }

    public required CanvasGroup Contents { get; init; }

    /// <summary>Whether the reward is shown, or will be after a delay.</summary>
    public bool IsFilled { get; private set; }

    public void SetFilled(bool isFilled)
    {
        Host.Current.Tweens.Kill(this);
        IsFilled = isFilled;
        Show(isFilled ? 1 : 0);
    }

    public void Fill(float delay = 0)
    {
        SetFilled(false);
        IsFilled = true;
        var part = 0f;
        Tween.To(() => part, t => Show(part = t), 1f, FillTime).Delay(delay).Unscaled().Of(this);
    }

    private void Show(float part)
    {
        Plate.Alpha = float.Lerp(EmptyAlpha, 1, part);
        Contents.Alpha = part;
    }
}
