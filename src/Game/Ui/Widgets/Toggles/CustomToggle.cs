namespace MorvaneWorld.Ui;

/// <summary>A toggle with different images for on and off.</summary>
public class CustomToggle : Toggle
{
    public Image? OnImage { get; init; }

    public Image? OffImage { get; init; }

    protected override void OnCreated() => Changed.Add(ToggleImages);

    public virtual void ToggleImages(bool isOn)
    {
        if (OnImage is { } on)
            on.Object.ActiveSelf = isOn;
        if (OffImage is { } off)
            off.Object.ActiveSelf = !isOn;
    }
}
