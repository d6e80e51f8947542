/*
 * Runs text lines through CommandRunner, which finds the command's object in a container and
 * answers with an empty string on success or an error text, and checks the effect on the facts.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Core;

public sealed class CommandRunnerTests
{
    [Theory]
    [InlineData("ToggleCurse(1)", "", 1)]
    [InlineData("ToggleCurse(1,2)", "Invalid number of parameters!", 0)]
    [InlineData("ToggleCurse", "Invalid number of parameters!", 0)]
    [InlineData("ToggleCurse(yes)", "Parameters does not match the method!", 0)]
    [InlineData("toggleCurse(1)", "There is no command", 0)]
    [InlineData("", "", 0)]
    [InlineData("()", "", 0)]
    public void Line_runs_its_command_or_returns_an_error(string line, string answer, int curse)
    {
        var container = new Container();
        var facts = new MockFactDatabaseModule(container.Signals);
        container.BindInstance<IFactDatabaseModule>(facts);
        container.BindInstance(new StoryCommands(facts, null!, container.Signals));

        var said = new CommandRunner(container).Run(line);

        // Every string contains the empty one, so Contains proves nothing for an expected success;
        // comparing the emptiness does.
        Assert.Equal(answer.Length == 0, said.Length == 0);
        Assert.Contains(answer, said);
        Assert.Equal(curse, facts.GetFact(FactDatabaseKeys.IS_CURSED));
    }

    /// <summary>
    /// The empty container has no BatterySaver, and the failed lookup comes back as text instead of
    /// an exception.
    /// </summary>
    [Fact]
    public void Command_of_a_missing_feature_returns_an_error() =>
        Assert.Contains("Cannot resolve object of type BatterySaver", new CommandRunner(new Container()).Run("batterySaver(1)"));
}
