/*
 * Plays six storage events into one popup, to show how their messages follow each other. Build
 * creates the popup and keeps it in a field, and Opened hands it to StorageAlerts, so Build has to
 * run first.
 */
using MorvaneWorld.Content.Account;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Startup;

namespace MorvaneWorld.Content.Startup;

public sealed class StorageAlertsPage : InterfacePage
{
    private PreGamePopup popup = null!;

    public override string Name => "storage";

    public override string About => "Messages about saved data, one behind the other";

    protected override Part Build()
    {
        popup = ConsentTemplates.Popup().Require<PreGamePopup>();
        return popup;
    }

    protected override void Opened()
    {
        const string players = "/home/odalind/.local/share/MorvaneWorld/players/players.db";
        var events = new StorageEvents();
        var alerts = new StorageAlerts(events, popup, IconBook.Get("warning"));
        foreach (var (kind, path) in (ReadOnlySpan<(StorageEventKind, string)>)
            [
                (StorageEventKind.NotWritable, players),
                (StorageEventKind.SettingsLost, players),
                (StorageEventKind.NeedsSignIn, players),
                (StorageEventKind.Lost, players),
                (StorageEventKind.Restored, players),
                (StorageEventKind.SetAside, players + ".replaced-20270101-183015-2651802"),
            ])
        {
            // The tick comes after each single report, so the alerts get a turn for every event
            // while earlier messages may still wait for an answer.
            events.Report(new(kind, path));
            alerts.Tick();
        }
    }
}
