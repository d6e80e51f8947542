/*
 * Checks that the values a script queries are read when they are needed and not when they are
 * created, by changing the player's state between two answers within one graph step.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Tests.Play;

public sealed class GraphQueryTests : GraphGame
{
    private const int TarPot = 1001;

    [Fact]
    public void Scripts_read_the_current_state_of_the_player()
    {
        var player = Game.Get<PlayerData>();
        var inventory = Game.Get<IPlayerInventory>();
        // Read in advance as the expected amount, because the amount of gold is not set by this
        // test.
        var gold = Game.Get<IPlayerWallet>().GetCurrencyAmount(Game.Get<IIntStorage<Currency>>().Get((int)CurrencyType.SoftCurrency));
        (string Name, GraphValue Value)[] values =
        [
            ("gold", GetPlayerGold()), ("kills", GetPlayerMonstersKilled()), ("distance", GetPlayerTraveledDistance()),
            ("bombs", GetItemQuantityInInventory(TarPot)),
        ];
        var answers = new List<string>();
        Start(g => g
            // In the frame of each answer, because the server may send the real inventory at any time.
            .Do(() =>
            {
                // Removes whatever amount is there, so that the first answer starts from 0 bombs
                // and the second shows exactly the 3 added.
                inventory.RemoveItem(ItemTypeIds.Bombs, TarPot, inventory.GetItemAmount(ItemTypeIds.Bombs, TarPot));
                Answer();
                inventory.AddItem(Game.Get<Catalogues>().Bombs.Get(TarPot), 3);
                player.WalkedDistanceStat = 1234;
                Answer();
            })
            .If(GenderIs(player.Gender), () => g.End("Same"), () => g.End("Other")));
        Game.UntilBackOnMap();

        Assert.Equal([$"gold {gold}, kills 0, distance 0, bombs 0", $"gold {gold}, kills 0, distance 1234, bombs 3"], answers);
        Assert.Equal(["test:Same"], Ends);

        // Evaluates the same value objects on both calls, so the distance can go from 0 to 1234
        // only if it is read anew.
        void Answer() => answers.Add(string.Join(", ", values.Select(entry => $"{entry.Name} {entry.Value.GetIntValue(Graphs.CurrentGraph!)}")));
    }
}
