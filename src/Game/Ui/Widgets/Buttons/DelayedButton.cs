using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>Raises a second event shortly after each click, so that the press animation is visible before the effect.</summary>
public class DelayedButton : Button
{
    public Listeners OnDelayedClick { get; set; } = new();

    /// <summary>In seconds.</summary>
    public float ClickDelay { get; init; } = 0.1f;

    protected override void OnCreated() => Clicked.Add(() => StartRoutine(ClickLater()));

    private IEnumerator ClickLater()
    {
        yield return Wait.Seconds(ClickDelay);
        OnDelayedClick.Invoke();
    }
}
