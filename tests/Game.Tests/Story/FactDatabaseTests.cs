/*
 * Checks how story facts, which are numbers stored by ID, are compared, put into texts, changed
 * and announced. Every test starts from the facts applied in the constructor.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Game.Story;

public sealed class FactDatabaseTests
{
    private readonly SignalBus signalBus = new();
    private readonly MockFactDatabaseModule facts;

    public FactDatabaseTests()
    {
        facts = new MockFactDatabaseModule(signalBus);
        facts.ApplyFacts(new Dictionary<int, int> { [1] = 2, [12] = 3, [175] = 40, [9] = -7, [FactDatabaseKeys.NONE] = 5 });
    }

    /// <summary>
    /// A fact that was never set counts as 0, so f99 = 0 holds. Spaces do not matter: f 12 &lt; 4
    /// compares 3 with 4. A fact without a comparison is false, even though f1 is 2.
    /// </summary>
    [Theory]
    [InlineData("f12 >= 3", true)]
    [InlineData("f12 > 3", false)]
    [InlineData("f12=3", true)]
    [InlineData("f1 <= 2", true)]
    [InlineData("f99 = 0", true)]
    [InlineData("f 12 < 4", true)]
    [InlineData("f-1 = 0", true)]
    [InlineData("f1", false)]
    public void A_comparison_holds_or_not(string expression, bool holds) =>
        Assert.Equal(holds, facts.EvaluateSimpleExpression(expression));

    [Theory]
    [InlineData("12 = 3")]
    [InlineData("f1 = 2 = 3")]
    [InlineData("f5=>2")]
    [InlineData("= 3")]
    public void What_is_no_comparison_is_refused(string expression) =>
        Assert.Throws<FormatException>(() => facts.EvaluateSimpleExpression(expression));

    /// <summary>
    /// Unknown facts are written as 0, while tags without a number or with a space inside stay as
    /// they are.
    /// </summary>
    [Theory]
    [InlineData("<<fact=175>> of <<fact=175>>, <<fact=9>>, <<fact=5>>", "40 of 40, -7, 0")]
    [InlineData("<<fact=>> << fact=1>>", "<<fact=>> << fact=1>>")]
    [InlineData(null, null)]
    public void Texts_tell_facts(string? source, string? text) => Assert.Equal(text, facts.ReplaceFactTag(source));

    [Fact]
    public void A_running_story_keeps_its_own_view_and_remembers_what_it_touched()
    {
        var view = new ChangesTrackingFactDatabase(facts.FactSource);
        // Reading fact 1 fixes it at 2 for the view, so the later change to 100 does not reach it.
        // The read alone also puts the fact into FactsToUpdate.
        Assert.Equal(2, view.GetFact(1));
        facts.ApplyFact(1, 100);
        view.SetFact(12, 8);
        Assert.Equal((2, 8, 3), (view.GetFact(1), view.GetFact(12), facts.GetFact(12)));
        Assert.Equal(new Dictionary<int, int> { [1] = 2, [12] = 8 }, view.FactsToUpdate);
    }

    [Fact]
    public void Every_change_is_told_once()
    {
        var told = new List<int>();
        // Subscribed after the constructor applied its facts, so that signal is not counted. An
        // empty change is still announced, with a count of 0, and two facts applied together give
        // one signal.
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(signal => told.Add(signal.Facts.Count));
        facts.ApplyFacts(new Dictionary<int, int>());
        facts.ApplyFacts(new Dictionary<int, int> { [1] = 1, [2] = 2 });
        Assert.Equal([0, 2], told);
    }
}
