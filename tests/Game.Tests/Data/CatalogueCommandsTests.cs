/*
 * Runs the catalogue's console commands as text through a CommandRunner, which reaches them
 * through a container holding a catalogue of one bomb, and judges the changes by what PrintBomb
 * prints afterwards.
 */
namespace MorvaneWorld.Tests.Game.Data;

public sealed class CatalogueCommandsTests
{
    [Fact]
    public void Console_commands_show_and_change_bomb_effects()
    {
        var catalogues = new Catalogues();
        catalogues.Bombs.Add(1000, new Bomb
        {
            Name = "Grumbler",
            BombData = new Bomb.Data(0, [(1, 30)], 0, 0, Bomb.ExplodeStyle.OnImpact, 0),
        });
        var container = new Container();
        container.BindInstance(catalogues);
        container.Bind<CatalogueCommands>();
        var runner = new CommandRunner(container);

        // Clearing drops the initial amount of 30, so the 45 added next is the only damage left to
        // print.
        runner.Run("ClearBomb(1000)");
        Assert.Equal("", runner.Run("AddBombDamage(1000,2,45)"));
        // The catalogue has no bomb 7, yet the command also returns an empty string, and its 99
        // must not turn up in the printout.
        Assert.Equal("", runner.Run("AddBombDamage(7,2,99)"));

        var printed = runner.Run("PrintBomb");
        Assert.Contains("Grumbler Damage type: Silver Damage: 45", printed);
        Assert.DoesNotContain("30", printed);
        Assert.DoesNotContain("99", printed);
    }
}
