/*
 * Polls the storage events and turns them into popups, at most one event per tick. Notices go
 * through Tell, which remembers them until the player accepts. A failure to save is kept in
 * cannotSave instead, so that a Writable event or a newer failure can close its popup. Dispose
 * hands unaccepted notices back to the StorageEvents object, which must still be usable then.
 */
namespace MorvaneWorld.Startup;

/// <summary>Tells the player when saved data was restored or lost, and while nothing can be saved.</summary>
public sealed class StorageAlerts(StorageEvents events, IPreGamePopup popup, Sprite icon) : ITickable, IDisposable
{
    /// <summary>
    /// Notices from showing until acceptance. A failure to save is not added, so Dispose does not
    /// report it again.
    /// </summary>
    private readonly List<StorageEvent> unread = [];
    private PreGamePopupContent? cannotSave;

    public void Tick()
    {
        switch (events.Take())
        {
            case { Kind: StorageEventKind.Restored } restored:
                Tell(restored, "RESTORED");
                break;
            case { Kind: StorageEventKind.Lost } lost:
                Tell(lost, "LOST");
                break;
            case { Kind: StorageEventKind.SettingsLost } lost:
                Tell(lost, "SETTINGS_LOST");
                break;
            case { Kind: StorageEventKind.NeedsSignIn } closed:
                Tell(closed, "NEEDS_SIGN_IN");
                break;
            case { Kind: StorageEventKind.SetAside } other:
                Tell(other, "SET_ASIDE");
                break;
            case { Kind: StorageEventKind.Writable }:
                CloseCannotSave();
                break;
            // Takes the remaining kinds, so it must stay last; a null from Take matches no case.
            // The old popup is closed first, or its reference would be overwritten and
            // CloseCannotSave could no longer reach it.
            case { } failure:
                CloseCannotSave();
                var cause = failure.Kind == StorageEventKind.DiskFull ? "DISK_FULL" : "NOT_WRITABLE";
                cannotSave = Show(failure, cause, "UI/QUIT/CONFIRM", Host.Current.Quit, losesProgress: true);
                break;
        }
    }

    /// <summary>The game may restart before the player has read a message, because another one covers it. It is shown again then.</summary>
    public void Dispose() => unread.ForEach(events.Report);

    private void Tell(StorageEvent happened, string term)
    {
        unread.Add(happened);
        Show(happened, term, "COMMON/CONTINUE", () =>
        {
            // Without this, Dispose would report a message again that the player has already
            // accepted.
            unread.Remove(happened);
            popup.Close();
        });
    }

    private void CloseCannotSave()
    {
        if (cannotSave is not null)
            popup.Close(cannotSave);
        cannotSave = null;
    }

    /// <summary>
    /// Puts the event's path into tag 0 of the message. The content is returned because closing one
    /// particular popup needs the same object.
    /// </summary>
    private PreGamePopupContent Show(StorageEvent happened, string term, string button, Action onAccept, bool losesProgress = false)
    {
        var content = new PreGamePopupContent(
            Texts.Translate($"UI/STORAGE/{term}/TITLE"),
            LocalizationHelper.ReplaceTag(Texts.Translate($"UI/STORAGE/{term}/MESSAGE"), 0, LocalizationHelper.WithoutMarks(happened.Path)),
            Texts.Translate(button),
            onAccept)
        {
            Icon = icon,
            IgnoresMainKey = losesProgress,
        };
        popup.Show(content);
        return content;
    }
}

public sealed class StorageAlertsInstaller(StorageEvents events, Sprite icon) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(events);
        container.Bind<StorageAlerts>().AndInterfaces().With(icon);
    }
}
