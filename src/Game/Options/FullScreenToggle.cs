namespace MorvaneWorld.Options;

/// <summary>Switches between window and full screen. Also follows changes by a key or by the system.</summary>
public sealed class FullScreenToggle : Component
{
    private Toggle toggle = null!;

    protected override void OnCreated()
    {
        toggle = Object.Require<Toggle>();
        toggle.OnChange(isFull =>
        {
            Host.Current.RequestFullScreen(isFull);
            // The system may need a moment, or refuse.
            ShowState();
        });
    }

    protected override void OnUpdate() => ShowState();

    private void ShowState() => toggle.SetQuietly(Host.Current.Screen.IsFull);
}
