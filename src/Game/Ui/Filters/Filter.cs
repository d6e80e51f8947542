namespace MorvaneWorld.Ui;

/// <summary>A button for one value by which a list can be filtered.</summary>
public class Filter<T> : Button
{
    private Action<T>? onToggled;

    /// <summary>Whether a second click switches the filter off.</summary>
    public bool CanToggleSelf { get; init; }

    public bool IsOn { get; private set; }

    /// <summary>Updates the appearance; set by the template.</summary>
    public Action<bool>? ShowOn { get; set; }

    public T Value { get; private set; } = default!;

    public void Assign(T filterBy, Action<T> onActivated)
    {
        Value = filterBy;
        onToggled = onActivated;
    }

    public virtual void Initialize()
    {
        Clicked.Add(OnToggled);
        OnInitialized();
        SwitchOff();
    }

    public bool IsToggled() => IsOn;

    public void OnToggled()
    {
        if (IsOn && !CanToggleSelf)
            return;
        if (IsOn)
            SwitchOff();
        else
            SwitchOn();
        onToggled?.Invoke(Value);
    }

    /// <summary>Does not raise an event.</summary>
    public void SwitchOn()
    {
        IsOn = true;
        OnSwitchedOn();
    }

    /// <summary>Does not raise an event.</summary>
    public void SwitchOff()
    {
        IsOn = false;
        OnSwitchedOff();
    }

    protected virtual void OnInitialized()
    {
    }

    protected virtual void OnSwitchedOn() => ShowOn?.Invoke(true);

    protected virtual void OnSwitchedOff() => ShowOn?.Invoke(false);
}

/// <summary>The button for the unfiltered list.</summary>
public class DefaultFilter : Filter<int>
{
    public override void Initialize()
    {
        base.Initialize();
        Object.Name = "Default";
    }
}
