/*
 * Checks that ContractBanners holds back its news for a new player and drops what was seen
 * meanwhile.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Contracts;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Contracts;

public sealed class ContractBannersTests
{
    [Fact]
    public void New_player_gets_delayed_news_only_of_pages_that_they_have_not_seen()
    {
        var signals = new SignalBus();
        var shown = new List<string>();
        signals.Subscribe<ShowNotification>(signal => shown.Add(signal.Data.Message));
        var banners = new ContractBanners(Stub.Of<IFactDatabaseModule>(), Stub.Of<IPlayerInventory>(), signals);
        banners.ShowNewSeason();
        banners.ShowNewContract(() => true);
        signals.Fire(new TutorialFinishedSignal());
        // The season page is seen while its banner still waits, as finishing the tutorial alone
        // shows nothing. The end of a map fight, even a lost one, then releases the contract
        // banner.
        banners.MarkSeen(ContractsTab.Season);
        Assert.Empty(shown);

        signals.Fire(new MapFightFinished(null, IsWin: false, null!, null!));
        Assert.Equal([Texts.Translate("NOTIFICATIONS/NEW_DAILY_CONTRACT")], shown);
    }
}
