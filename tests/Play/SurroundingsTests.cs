using MorvaneWorld.Engine.Assets;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Tests.Play;

public class SurroundingsTests
{
    [Fact]
    public void The_game_plays_by_the_servers_clock_and_follows_links()
    {
        using var game = new WholeGame(deliversPacks: true);
        var panels = new List<int>();
        ReceivedLinks.Of(game.Host).Add("qvrn://x?panel=10");
        game.Until(() => game.Boot.GameScope is not null);
        game.Signals.Subscribe<DeeplinkOpenPanelSignal>(signal => panels.Add(signal.Value));
        Assert.Empty(panels);
        game.Play();
        game.Until(() => panels.Count > 0);

        // This machine's date is one that the test has set.
        Assert.InRange(game.Get<ISyncedTimeSource>().Now, DateTimeOffset.UtcNow.AddMinutes(-2), DateTimeOffset.UtcNow.AddMinutes(2));
        Assert.Equal(ConnectionState.Connected, game.Get<ConnectionHandler>().State);

        var note = game.Get<AssetStore>().Load<string>($"{AssetsPaths.ROOT}/notes/vfx_assets_all.txt");
        game.Until(() => note.IsDone);
        Assert.StartsWith("vfx_assets_all", note.Result);
    }
}
