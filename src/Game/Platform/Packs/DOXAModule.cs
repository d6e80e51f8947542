/*
 * Brings the prerequired packs onto the device and opens them during start-up, in a loop that
 * repeats after failures. Each round of InitializeModule creates a request, calls Fetch if packs
 * are missing, and then opens the packs. Fetch asks for consent, shows progress and lets the
 * player cancel; its failures surface in InitializeModule, which shows them through Ask and starts
 * over. The token source "ending" carries Dispose into the size query and the download.
 */
namespace MorvaneWorld.Platform;

/// <param name="UpdateRequiredIcon">Icon of the question before a download.</param>
/// <param name="WarningIcon">Icon of error messages.</param>
/// <param name="IsAccepted">Downloads without asking, for automated runs.</param>
public sealed record DOXASettings(Sprite UpdateRequiredIcon, Sprite WarningIcon, bool IsAccepted);

/// <summary>
/// Ensures that all packs are present before the game starts. Missing packs are downloaded after the player has agreed to their size.
/// Errors are shown with the option to retry.
/// </summary>
public sealed class DOXAModule(DOXASettings settings, IDOXAAssetsRequestFactory requests, IPreGamePopup popup, IDownloadDisplay loader)
    : IShowsProgress, IDisposable
{
    private readonly CancellationTokenSource ending = new();

    public bool Initialized { get; private set; }

    public bool IsShowingProgress { get; private set; }

    public int Priority => ModulesInitializationPriorities.DOXAModule;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/DOXA";

    /// <summary>
    /// Returns to its caller at the first incomplete await, so success is visible only through
    /// Initialized.
    /// </summary>
    public async void InitializeModule()
    {
        while (!Initialized)
        {
            try
            {
                // A new request each round checks the device again, so packs completed before a
                // failure are not fetched twice.
                var request = requests.Create(PackList.PREREQUIRED_PACKS);
                if (!request.CheckDownloadStatus())
                    await Fetch(request);
                await request.OpenPacks();
                Initialized = true;
            }
            catch (OperationCanceledException) when (ending.IsCancellationRequested)
            {
                return;
            }
            catch (Exception exception)
            {
                if (exception is DeliveryException failure)
                    Log.Warning($"[PADDownload] Encountered error {failure.Error}: {failure.Message}");
                else
                    Log.Exception(exception, "fetching packs");
                // Other exceptions appear to the player as an internal error, because Description
                // depends on the error code and not on the message.
                var reason = exception as DeliveryException ?? new DeliveryException(DOXAError.InternalError, exception.Message);
                await Ask("UI/POPUP/SERVER_ERROR/TITLE", reason.Description, "COMMON/RETRY", settings.WarningIcon);
            }
        }
    }

    public void Hide()
    {
    }

    public void Resume()
    {
    }

    public void Dispose() => ending.Cancel();

    private async Task Fetch(IDOXAAssetsRequest request)
    {
        var size = await request.GetDownloadSize(ending.Token);
        if (!settings.IsAccepted)
        {
            await Ask(
                "UI/POPUP/UPDATE_REQUIRED/TITLE",
                LocalizationHelper.ReplaceTag(Texts.Translate("UI/POPUP/UPDATE_REQUIRED/DOWNLOAD_MESSAGE"), 0,
                    SizeFormatter.FormatSize(size, 1)),
                "UI/POPUP/UPDATE_REQUIRED/DOWNLOAD_BUTTON",
                settings.UpdateRequiredIcon);
        }

        // Attached before RetrieveAssets starts, so that a wait for Wi-Fi during the download
        // leads to the question. Changes that end the wait are ignored.
        request.OnWiFiStatusChanged += () =>
        {
            if (request.IsWaitingForWiFi)
                request.PromptForCellularData();
        };
        IsShowingProgress = true;
        // Cancelled by the player through the display or by Dispose; the filter below tells them
        // apart by checking "ending" alone.
        using var stopping = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        try
        {
            loader.ShowDownload(request.Download!, stopping.Cancel);
            await request.RetrieveAssets(stopping.Token);
        }
        catch (OperationCanceledException) when (!ending.IsCancellationRequested)
        {
            // Without this conversion InitializeModule would report the player's cancellation as
            // an internal error.
            throw new DeliveryException(DOXAError.Canceled, "The player has cancelled the download.");
        }
        finally
        {
            IsShowingProgress = false;
            loader.HideDownload();
        }
    }

    /// <summary>Shows a message and waits until its button is pressed.</summary>
    private async Task Ask(string header, string text, string button, Sprite icon)
    {
        var answered = new TaskCompletionSource();
        // TrySetResult tolerates a second press before the popup closes, where SetResult would
        // throw.
        var question =
            new PreGamePopupContent(Texts.Translate(header), text, Texts.Translate(button), () => answered.TrySetResult()) { Icon = icon };
        popup.Show(question);
        await answered.Task;
        popup.Close(question);
    }
}
