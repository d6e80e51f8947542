/*
 * Takes a screenshot request from the permission check to a saved PNG. Depending on the
 * permission, the capture starts directly or after an answer, and all ways meet in one callback.
 * The capture is a routine that announces the picture, waits, reads the scene back and leaves
 * encoding and writing to a background task. IsInactive is false during this time, so further
 * requests are ignored. The popup about the gallery permission is a separate path, opened and
 * answered by signals.
 */
using System.Collections;
using MorvaneWorld.Engine.Files;
using MorvaneWorld.Hud;
using SkiaSharp;

namespace MorvaneWorld.Enviro;

/// <summary>Takes screenshots during a presentation, and saves them in the data folder.</summary>
public sealed class ScreenshotHelper : Component, IScreenshotHelper
{
    private const string Album = "DuskbaneScreenshots";

    /// <summary>Delay in seconds, so that the flash effect is over.</summary>
    private const float Delay = 0.2f;

    [Inject] private SignalBus signalBus = null!;
    [Inject] private GalleryPermissionHandler permission = null!;
    [Inject] private PopupTemplateReferenceKeeper icons = null!;
    [Inject] private DataFolder folder = null!;

    public bool IsInactive { get; private set; } = true;

    private void Construct()
    {
        signalBus.Subscribe<UserRequestScreenshot>(OnUserRequestScreenshot);
        signalBus.Subscribe<AskUserForPermission>(OnAskUserForPermission);
    }

    private void OnUserRequestScreenshot()
    {
        switch (permission.GetPermissionState())
        {
            case PermissionState.Granted:
                OnUserTakeScreenshotWithPermission(isGranted: true);
                break;
            case PermissionState.ShouldAskUser:
                permission.RequestPermissionViaSystem(OnUserTakeScreenshotWithPermission);
                break;
            case PermissionState.Denied:
                permission.RequestPermissionManually(OnUserTakeScreenshotWithPermission);
                break;
        }
    }

    private void OnAskUserForPermission(AskUserForPermission question)
    {
        if (question.Permission != Permission.Gallery)
            return;
        var popup = new PermissionPopupTemplate.Content();
        signalBus.SafeFire(new ShowWindow(
            popup.Add(PopupProperty.Header, Texts.Translate("UI/POPUP/GALERRY_PERMISSION/HEADER"))
                .Add(PopupProperty.MainIcon, icons.GalleryIcon)
                .Add(PopupProperty.Text01, Texts.Translate("UI/POPUP/GALERRY_PERMISSION/MESSAGE"))
                .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/SETTINGS"))
                .Add(PopupProperty.AcceptButton, () => Answer(agrees: true))
                .Add(PopupProperty.CancelButton, Texts.Translate("COMMON/CANCEL"))
                .Add(PopupProperty.CancelButton, () => Answer(agrees: false)),
            hideCurrentWindow: true));

        // Both buttons end here. The captured content tells which window to close, and the answer
        // is sent in either case, so a refusal is reported too.
        void Answer(bool agrees)
        {
            signalBus.SafeFire(new CloseWindow(popup));
            signalBus.SafeFire(new UserInputGrantPermission(Permission.Gallery, agrees));
        }
    }

    private void OnUserTakeScreenshotWithPermission(bool isGranted)
    {
        // The answer can come long after the request, when another capture is running or this
        // component is destroyed, so both are checked here.
        if (!isGranted || !IsInactive || IsDestroyed)
            return;
        IsInactive = false;
        RoutineRunner.PlayRoutine(Capture());
    }

    private IEnumerator Capture()
    {
        signalBus.SafeFire(new UserTakeScreenshot());
        yield return Wait.Seconds(Delay);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        // Without a picture nothing is saved or announced, but the routine still reaches its end
        // and allows the next request.
        if (Host.Current.RenderScene.ReadBack() is { } picture)
        {
            // The invariant culture keeps the digits and AM or PM the same in all languages. A
            // local time of 15:04:05 gives 03-04-05-PM after the date.
            var name = FormattableString.Invariant($"screenshot-{Host.Current.Clock.UtcNow.ToLocalTime():yyyy-MM-dd_hh-mm-ss-tt}.png");
            // Compressing and writing would hold up the frame, so they run on another thread while
            // the routine waits.
            var saving = Task.Run(() => SaveTextureAsImageToGallery(picture, name));
            yield return Wait.For(saving);
            // The task wraps its failure in an AggregateException, so the base exception is
            // logged. The failure is handled here so that the routine goes on and sets IsInactive
            // again.
            if (saving.Exception is { } failure)
            {
                Log.Exception(failure.GetBaseException(), "saving a picture");
                signalBus.SafeFire(new ShowWindow(new MessageBoxContent(
                    "", Texts.Translate("UI/ENVIRO/PICTURE_NOT_SAVED"), MessageBoxStyle.Info, showWarningIcon: true)));
            }
            else
            {
                signalBus.SafeFire(new ScreenshotSaved(folder.File(Album)));
            }
        }

        IsInactive = true;
    }

    /// <summary>Adds a number if a screenshot of the same second exists.</summary>
    private string FreePath(string name)
    {
        var path = Path.Combine(folder.File(Album), name);
        // Counting starts at 2: if name.png and name-2.png exist, the result is name-3.png.
        for (var copy = 2; File.Exists(path); copy++)
            path = Path.Combine(folder.File(Album), $"{Path.GetFileNameWithoutExtension(name)}-{copy}.png");
        return path;
    }

    /// <summary>
    /// Takes over the picture and disposes it, even if encoding or writing fails.
    /// </summary>
    private void SaveTextureAsImageToGallery(SKImage picture, string name)
    {
        using (picture)
        using (var encoded = picture.Encode(SKEncodedImageFormat.Png, 100))
            SafeFile.Write(FreePath(name), encoded.AsSpan());
    }
}
