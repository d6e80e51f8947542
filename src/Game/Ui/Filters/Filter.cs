namespace MorvaneWorld.Ui;

/// <summary>A button that stands for a value by which a list is filtered.</summary>
public class Filter<T> : Button
{
    private Action<T>? onToggled;

    /// <summary>A second click switches it off.</summary>
    public bool CanToggleSelf { get; init; }

    public bool IsOn { get; private set; }

    /// <summary>Shows whether it is on; templates set it.</summary>
    public Action<bool>? ShowOn { get; set; }

    public T Value { get; private set; } = default!;

    public void Assign(T filterBy, Action<T> onActivated) => (Value, onToggled) = (filterBy, onActivated);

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

    /// <summary>Without telling anybody.</summary>
    public void SwitchOn()
    {
        IsOn = true;
        OnSwitchedOn();
    }

    /// <summary>Without telling anybody.</summary>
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

/// <summary>Stands for no filter at all: the whole list.</summary>
public class DefaultFilter : Filter<int>
{
    public override void Initialize()
    {
        base.Initialize();
        Object.Name = "Default";
    }
}
