/*
 * Checks that old brewers are exchanged for gold once, with the claim repeated after a failure but
 * not while an answer is due or after success.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Player;
using MorvaneWorld.Tests.Game.Player;

namespace MorvaneWorld.Tests.Game.Alchemy;

public sealed class LegacyBrewersTests
{
    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 1, 7, 1 }, 300)]
    public void Claim_is_repeated_until_it_succeeds(int[] converted, int gold)
    {
        using var game = new PlayerGame().Start();
        var catalogues = game.Get<Catalogues>();
        var wallet = game.Get<IPlayerWallet>();
        var shown = game.Hear<ShowWindow>();
        // Only brewer 1 has a price. The answer 1, 7, 1 therefore pays 2 * 150 = 300, and the
        // unknown 7 adds nothing.
        catalogues.RetrofittingBrewers[1] = new RetrofittingBrewerModel("pot", 150, (int)CurrencyType.SoftCurrency);
        using var folder = new TestFolder();
        using var preferences = new DevicePrefsDataController(new Preferences(folder.File("preferences.json")));
        var legacy = new RetrofittingLegacyBrewers(game, catalogues, wallet, preferences, game.Signals);

        legacy.TryClaim();
        // The first request is still unanswered, so no second one may go out.
        legacy.TryClaim();
        Assert.Single(game.Asked);
        game.Answer(new ClaimLegacyBrewersResponse());
        legacy.TryClaim();
        game.Answer(new ClaimLegacyBrewersResponse { Success = true, RetrofittingBrewers = converted });
        legacy.TryClaim();

        Assert.Equal(2, game.Asked.Count);
        Assert.Equal(500 + gold, wallet.GetCurrencyAmount(catalogues.Currencies.Get((int)CurrencyType.SoftCurrency)));
        // The window appears only if there was something to pay. The 500 above are the wallet's
        // amount at the start.
        Assert.Equal(gold > 0 ? 1 : 0, shown.Count);
    }
}
