namespace MorvaneWorld.Startup;

/// <summary>Tells the player when saved data was restored or lost, and while nothing can be saved.</summary>
public sealed class StorageAlerts(StorageEvents events, IPreGamePopup popup, Sprite icon) : ITickable
{
    private PreGamePopupContent? cannotSave;

    public void Tick()
    {
        switch (events.Take())
        {
            case { Kind: StorageEventKind.Restored } restored:
                Show(restored, "RESTORED", "COMMON/CONTINUE", popup.Close);
                break;
            case { Kind: StorageEventKind.Lost } lost:
                Show(lost, "LOST", "COMMON/CONTINUE", popup.Close);
                break;
            case { Kind: StorageEventKind.SettingsLost } lost:
                Show(lost, "SETTINGS_LOST", "COMMON/CONTINUE", popup.Close);
                break;
            case { Kind: StorageEventKind.Writable }:
                CloseCannotSave();
                break;
            case { } failure:
                CloseCannotSave();
                var cause = failure.Kind == StorageEventKind.DiskFull ? "DISK_FULL" : "NOT_WRITABLE";
                cannotSave = Show(failure, cause, "UI/QUIT/CONFIRM", Host.Current.Quit, losesProgress: true);
                break;
        }
    }

    private void CloseCannotSave()
    {
        if (cannotSave is not null)
            popup.Close(cannotSave);
        cannotSave = null;
    }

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
