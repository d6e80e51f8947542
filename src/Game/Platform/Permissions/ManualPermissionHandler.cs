/*
 * Asks for a permission by way of the system settings, with signals connecting it to the user
 * interface. RequestPermissionManually stores the callback and fires AskUserForPermission; the
 * reply arrives as UserInputGrantPermission. A refusal is answered at once, while agreement opens
 * the settings and delays the answer until the game resumes. Answer then reports the result both
 * as a signal and to the callback.
 */
namespace MorvaneWorld.Platform;

/// <summary>
/// Handles a permission that the system does not ask for again: explains it and refers to the settings. Checks the permission again when
/// the game is resumed.
/// </summary>
public abstract class ManualPermissionHandler
{
    private readonly Permission permission;
    private readonly IPermissionProvider permissions;
    private readonly ISystemBridge system;
    private readonly SignalBus signalBus;
    /// <summary>
    /// Holds one request: another one before the answer replaces this callback.
    /// </summary>
    private Action<bool>? requestPermissionManuallyCallback;
    /// <summary>
    /// True from the player's agreement until the answer, so that other resumes of the game are
    /// ignored.
    /// </summary>
    private bool isWaitingForAppResumeToProcess;

    protected ManualPermissionHandler(Permission permission, IPermissionProvider permissions, ISystemBridge system, SignalBus signalBus)
    {
        this.permission = permission;
        this.permissions = permissions;
        this.system = system;
        this.signalBus = signalBus;
        signalBus.Subscribe<UserInputGrantPermission>(OnUserInput);
        signalBus.Subscribe<ApplicationPaused>(paused =>
        {
            if (!paused.IsPausing && isWaitingForAppResumeToProcess)
                Answer(GetPermissionState() == PermissionState.Granted);
        });
    }

    public PermissionState GetPermissionState() => permissions.GetPermissionState(permission);

    public void RequestPermissionViaSystem(Action<bool> callback) => permissions.GetPermission(permission, callback);

    public void RequestPermissionManually(Action<bool> callback)
    {
        requestPermissionManuallyCallback = callback;
        signalBus.SafeFire(new AskUserForPermission(permission));
    }

    private void OnUserInput(UserInputGrantPermission answer)
    {
        // The handlers of the different permissions all receive this signal, so each picks out its
        // own.
        if (answer.Permission != permission)
            return;
        if (answer.AgreedToProcess)
        {
            isWaitingForAppResumeToProcess = true;
            system.OpenSettings();
        }
        else
        {
            Answer(false);
        }
    }

    /// <summary>
    /// The callback is cleared before it is invoked, so that it can start a new request without
    /// losing it.
    /// </summary>
    private void Answer(bool hasPermission)
    {
        isWaitingForAppResumeToProcess = false;
        signalBus.SafeFire(new RequestPermissionResult(permission, hasPermission));
        var callback = requestPermissionManuallyCallback;
        requestPermissionManuallyCallback = null;
        callback?.Invoke(hasPermission);
    }
}

public sealed class WebcamPermissionHandler(IPermissionProvider permissions, ISystemBridge system, SignalBus signalBus)
    : ManualPermissionHandler(Permission.Camera, permissions, system, signalBus);

public sealed class GalleryPermissionHandler(IPermissionProvider permissions, ISystemBridge system, SignalBus signalBus)
    : ManualPermissionHandler(Permission.Gallery, permissions, system, signalBus);
