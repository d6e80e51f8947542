namespace MorvaneWorld.Ui;

/// <summary>A toggle with different images for on and off.</summary>
public class CustomToggle : Toggle
{
    public Graphic? OnImage { get; init; }

    public Graphic? OffImage { get; init; }

    /// <summary>True while a value is shown that must not be animated, such as the first one.</summary>
    protected bool IsInstant { get; private set; } = true;

    public virtual void ToggleImages(bool isOn)
    {
        if (OnImage is { } on)
            on.Object.ActiveSelf = isOn;
        if (OffImage is { } off)
            off.Object.ActiveSelf = !isOn;
    }

    protected override void OnCreated() => ShowValue = (isOn, atOnce) =>
    {
        IsInstant = atOnce;
        ToggleImages(isOn);
        IsInstant = false;
    };
}
