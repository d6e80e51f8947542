/*
 * Plays a scripted fight against each listed monster and checks that each shader variant drawn was
 * already in the warm-up list. Note reduces both lists to sets of strings, which are then
 * subtracted.
 */
using MorvaneWorld.Content.Combat;

namespace MorvaneWorld.Tests.Content.Combat;

public class WarmUpTests
{
    [Theory]
    [InlineData("ditch_hound")]
    [InlineData("toll_keeper")]
    [InlineData("gravegnaw")]
    public void Fight_uses_only_shaders_that_were_compiled_in_advance(string monster)
    {
        using var game = new TestGame();
        var picture = game.Host.RenderScene;
        picture.Device = "test";
        var arena = new FightArena();
        arena.Begin(new(monster, Level: 12));
        TestWait.Until(() =>
        {
            game.Frame();
            return arena.Fight is not null;
        });
        HashSet<string> warm = [], drawn = [];
        Note(picture.List.WarmUp!, warm);

        _ = new ScriptedPlayer(arena, PlayStyle.Skilled, new Chance(1));
        // Stops at a result or after 7200 frames, whichever comes first.
        for (var frames = 0; frames < 120 * 60 && arena.Fight!.Result is null; frames++)
        {
            game.Frame();
            Note(picture.Collect(game.Host.Clock), drawn);
        }

        // Guards against an empty success: without a drawn slash, the comparison below would prove
        // little.
        Assert.Contains(drawn, use => use.StartsWith("Slash", StringComparison.Ordinal));
        // One-sided, so unused warm-up entries are allowed.
        Assert.Empty(drawn.Except(warm));
    }

    /// <summary>Everything for which a driver compiles a separate shader variant.</summary>
    private static void Note(DrawList list, HashSet<string> uses)
    {
        foreach (var command in list.Commands)
        {
            var material = command.Material;
            // State missing from this key would go unnoticed, as commands differing only there
            // become one entry.
            uses.Add($"{material.Shader} {material.Keywords} {command.Kind} {material.Blending} {material.DoubleSided} {material.DepthTest}");
        }
    }
}
