using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>Raises a second event a moment after each click, so that the press animation is seen before its effect.</summary>
public class DelayedButton : Button
{
    public Listeners OnDelayedClick { get; set; } = new();

    /// <summary>Seconds.</summary>
    public float ClickDelay { get; init; } = 0.1f;

    protected override void OnCreated() => Clicked.Add(() => StartRoutine(ClickLater()));

    private IEnumerator ClickLater()
    {
        yield return Wait.Seconds(ClickDelay);
        OnDelayedClick.Invoke();
    }
}
