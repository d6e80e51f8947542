/*
 * Starts one game with downloaded assets and checks, in a single run, what reaches it from
 * outside: a deep link, the server's time, notifications, a new day and an asset pack.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Tests.Play;

public class SurroundingsTests
{
    [Fact]
    public void Game_uses_the_servers_clock_and_handles_deep_links()
    {
        using var game = new WholeGame(deliversPacks: true);
        var panels = new List<int>();
        // The link arrives before the game scope exists. It must be held back until the map is
        // played, which the empty list below confirms.
        ReceivedLinks.Of(game.Host).Add("qvrn://x?panel=9");
        game.Until(() => game.Boot.GameScope is not null);
        game.Signals.Subscribe<DeeplinkOpenPanelSignal>(signal => panels.Add(signal.Value));
        Assert.Empty(panels);
        game.Play();
        game.Until(() => panels.Count > 0);

        // The test sets the date of the machine.
        Assert.InRange(game.Get<ISyncedTimeSource>().Now, game.ServerTime.AddMinutes(-2), game.ServerTime.AddMinutes(2));
        Assert.Equal(ConnectionState.Connected, game.Get<ConnectionHandler>().State);

        var menu = game.Host.Scenes.Find<BottomMenu>()!;
        game.Get<NotificationModule>().RegisterUnread("Main.Alchemy", "something new");
        game.Get<NotificationModule>().RegisterClaim("Main.Bestiary", "something to collect");
        Assert.True(menu.Badge!.Object.Require<NotificationCounter>().Background.Object.ActiveSelf);
        Assert.True(menu.Badge.Object.Require<UnreadNotificationCounter>().Mark.ActiveSelf);

        // Both clocks jump by a day, so the signal must come from the change of date.
        var newDays = 0;
        game.Signals.Subscribe<NewDaySignal>(() => newDays++);
        game.SkipTime(TimeSpan.FromDays(1));
        game.Until(() => newDays > 0);

        // Loading ends in a later frame, so the result is read only once IsDone is set.
        var note = game.Get<AssetStore>().Load<string>($"{AssetsPaths.ROOT}/notes/vfx_assets_all.txt");
        game.Until(() => note.IsDone);
        Assert.StartsWith("vfx_assets_all", note.Result);
    }
}
