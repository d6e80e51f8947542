/*
 * Loads dictionaries of text values into the two configuration objects and checks which entries
 * are accepted and which leave the default in place.
 */
namespace MorvaneWorld.Tests.Game.Data;

public class ConfigurationTests
{
    [Fact]
    public void Invalid_values_keep_the_defaults()
    {
        var game = new GameConfigData();
        // "abc" and "2" are no valid number and flag, so 3 and false remain. The minimal level has
        // no entry at all and stays at 10.
        game.Load(new Dictionary<string, string>
        {
            ["useGoogleMaps"] = "1",
            ["nestDailyLimit"] = "abc",
            ["shuttingDownPopup"] = "2",
            ["inventoryIncrement"] = "5",
            ["basicInteractionRange"] = "70.5",
            ["playerCloseRange"] = "70,5",
        });

        Assert.True(game.UseGoogleMaps);
        Assert.False(game.ShuttingDownPopup);
        Assert.Equal((3, 5, 10), (game.NestDailyLimit, game.EquipmentIncrement, game.NestPlayerMinimalLevel));
        // A decimal point is required: "70,5" is rejected and leaves 67.5, and is not read as 705.
        Assert.Equal((70.5f, 67.5f), (game.BasicInteractionRange, game.PlayerCloseRange));
    }

    [Fact]
    public void Combat_values_are_read_from_their_keys()
    {
        var combat = new CombatConfigData();
        // Some keys differ from their property, such as PyrraSignDamageValue for PyrraDamage.
        // Spaces around 120 are ignored, while "x" and "0,75" leave 100 and 0.5.
        combat.Load(new Dictionary<string, string>
        {
            ["AdrenalineShieldedLoss"] = "15",
            ["AdrenalineUnblockedLoss"] = "x",
            ["AdrenalineMax"] = " 120 ",
            ["GoodDamageMultiplier"] = "0,75",
            ["PyrraSignDamageValue"] = "300",
        });

        Assert.Equal((15, 100, 120, 300), (combat.AdrenalineShieldLoss, combat.AdrenalineUnblockedLoss, combat.AdrenalineMax, combat.PyrraDamage));
        Assert.Equal(0.5f, combat.GoodDamageMultiplier);
    }
}
