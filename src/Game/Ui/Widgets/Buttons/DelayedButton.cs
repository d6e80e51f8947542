using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>Tells of each click a second time, a moment later: first the button's own movement, then what it leads to.</summary>
public class DelayedButton : Button
{
    private int pending;

    public Listeners OnDelayedClick { get; set; } = new();

    /// <summary>Seconds.</summary>
    public float ClickDelay { get; init; } = 0.1f;

    public bool HasFinished => pending == 0;

    protected override void OnCreated() => Clicked.Add(() => StartRoutine(ClickLater()));

    protected override void OnDisabled()
    {
        base.OnDisabled();
        pending = 0;
    }

    private IEnumerator ClickLater()
    {
        pending++;
        yield return Wait.Seconds(ClickDelay);
        OnDelayedClick.Invoke();
        pending--;
    }
}
