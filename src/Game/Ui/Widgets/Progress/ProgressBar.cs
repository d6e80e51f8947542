namespace MorvaneWorld.Ui;

public interface IProgressBar
{
    void Initialize();

    void Show(int currentValue, int targetValue);
}

/// <summary>A bar that fills from the left, with a text and a marker at the end of the filling.</summary>
public class ProgressBar : Component, IProgressBar
{
    public required Image ProgressFill { get; init; }

    public RectTransform? FillFollower { get; init; }

    /// <summary>The area in which the marker moves.</summary>
    public RectTransform? FillRectSpace { get; init; }

    public Label? ProgressText { get; init; }

    /// <summary>Visible filling at 0 % and at 100 %.</summary>
    public float MinFill { get; init; }

    public float MaxFill { get; init; } = 1f;

    public int CurrentValue { get; private set; }

    public int TargetValue { get; private set; }

    public virtual void Initialize()
    {
        ProgressFill.Fill = ImageFill.Horizontal;
        Show(0, 0);
    }

    public virtual void Show(int currentValue, int targetValue)
    {
        CurrentValue = currentValue;
        TargetValue = targetValue;
        Draw(targetValue > 0 ? (float)currentValue / targetValue : 0f);
    }

    /// <summary>Shows a progress from 0 to 1 without changing the text.</summary>
    public virtual void Show(float progress) => Draw(progress);

    public virtual void SetText()
    {
        if (ProgressText is { } text)
            text.SetFormattedProgress(CurrentValue, TargetValue);
    }

    private void Draw(float part)
    {
        SetText();
        ProgressFill.FillAmount = Math.Clamp(MinFill + part * (MaxFill - MinFill), MinFill, MaxFill);
        if (FillFollower is not { } follower || FillRectSpace is not { } space)
            return;
        follower.Object.ActiveSelf = CurrentValue >= 1 && TargetValue >= CurrentValue;
        follower.AnchoredPosition = new Vector2(space.Size.X * ProgressFill.FillAmount, 0);
    }
}

public class PercentageProgressBar : ProgressBar
{
    public override void SetText()
    {
        if (ProgressText is { } text)
            text.Text = TargetValue < 1 ? "0%" : string.Format(Texts.Culture, "{0:0.#}%", 100f * CurrentValue / TargetValue);
    }
}
