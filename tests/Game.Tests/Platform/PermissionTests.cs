/*
 * Drives the location and camera permission handlers through refusals, the system settings and the
 * return to the game. The test class is itself the system bridge and counts how often the settings
 * are opened. Each test sets a state in the provider, fires signals such as focus or pause, and
 * then checks the popup, the counter or the collected answers.
 */
namespace MorvaneWorld.Tests.Game.Platform;

public class PermissionTests : ISystemBridge
{
    private readonly SignalBus signalBus = new();
    private readonly PermissionProvider provider = new();
    private readonly FakePopup popup = new();
    private int settingsOpened;

    [Fact]
    public void Refused_location_permission_leads_to_the_system_settings()
    {
        var handler = new LocationPermissionHandler(new LocationPermissionIcons(null!, null!), provider, popup, this, signalBus);
        var allowed = 0;
        provider.SetPermissionState(PermissionState.ShouldAskUser);
        handler.GetPermission(() => allowed++);
        var explanation = popup.Content;
        // Focus returns while the state is still undecided, so the same explanation must stay
        // open.
        signalBus.Fire(new ApplicationFocus(true));
        Assert.Same(explanation, popup.Content);

        // The state changes before the accept, so accepting leads to a second popup, and accepting
        // that one opens the settings.
        provider.SetPermissionState(PermissionState.Denied);
        explanation!.OnAccept();
        Assert.NotSame(explanation, popup.Content);
        popup.Content!.OnAccept();
        Assert.Equal(1, settingsOpened);

        provider.SetPermissionState(PermissionState.Granted);
        signalBus.Fire(new ApplicationFocus(true));
        // A second focus must not call the callback again.
        signalBus.Fire(new ApplicationFocus(true));
        Assert.Equal(1, allowed);
        Assert.False(popup.IsShowing);
    }

    [Fact]
    public void Permission_is_checked_again_after_the_system_settings()
    {
        var camera = new WebcamPermissionHandler(provider, this, signalBus);
        var answers = new List<bool>();
        provider.SetPermissionState(PermissionState.Denied);

        camera.RequestPermissionManually(answers.Add);
        // An answer about another permission must not settle the camera request.
        signalBus.Fire(new UserInputGrantPermission(Permission.Gallery, true));
        signalBus.Fire(new UserInputGrantPermission(Permission.Camera, false));
        camera.RequestPermissionManually(answers.Add);
        signalBus.Fire(new UserInputGrantPermission(Permission.Camera, true));
        provider.SetPermissionState(PermissionState.Granted);
        signalBus.Fire(new ApplicationPaused(true));
        signalBus.Fire(new ApplicationPaused(false));
        // The request is settled by now, so another resume adds no third answer.
        signalBus.Fire(new ApplicationPaused(false));

        Assert.Equal([false, true], answers);
        Assert.Equal(1, settingsOpened);
    }

    bool ISystemBridge.HasShareSheet => false;

    bool ISystemBridge.HasStoreAppPage => false;

    void ISystemBridge.OpenSettings() => settingsOpened++;

    void ISystemBridge.OpenAppRatingPage()
    {
    }

    void ISystemBridge.OpenStoreAppPage()
    {
    }

    void ISystemBridge.ShowChooser(string message, string subject)
    {
    }

    ulong ISystemBridge.GetAvailableMemory() => 0;

    bool ISystemBridge.GetCrashFlag() => false;

    void ISystemBridge.ClearCrashFlag()
    {
    }
}
