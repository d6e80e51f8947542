/*
 * Exercises the shopkeeper's choice of dialogue and his appearance in the shop, in a TalkGame with
 * the shopkeeper feature installed. One test asks the module for conversations repeatedly, the
 * other sets a story fact and then builds and hides the shopkeeper around a dialogue panel. Each
 * call shares the module's state, so the order of visits matters.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Look;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Dialogues;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Content.Dialogues;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Content.ShopKeeper;

public sealed class ShopKeeperTests : IDisposable
{
    private readonly TalkGame game = new(install: services => services.Install(ShopKeeperFeature.Installer));

    private Container Services => game.Stage.Services;

    /// <summary>
    /// Resolved anew on each access, so the tests rely on the container returning the same module:
    /// Hide has to act on what BuildOrvik started.
    /// </summary>
    private ShopKeeperModule Keeper => Services.Resolve<ShopKeeperModule>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_visit_has_a_new_line()
    {
        Assert.Equal("shop_weather", Visit());
        Assert.StartsWith("shop_welcome", Visit(), StringComparison.Ordinal);
        Assert.Equal(["shop_curio_1", "shop_nothing"], [Visit(), Visit()]);
        game.Stage.Sky.UpdateTimeOfDay(TimeOfDay.Night);
        Assert.Matches("shop_night|shop_weather", Visit());

        string Visit()
        {
            Assert.False(Keeper.ShopKeeperWantsToTalk);
            // With saveUsed the chosen dialogue is recorded as used, which is why successive
            // visits move on and end at shop_nothing until nightfall offers something new.
            return Keeper.GetConversationData(saveUsed: true).EntryDialogGraph.Name;
        }
    }

    [Theory]
    [InlineData(ShopKeeperTalks.AfterPrologue)]
    [InlineData(-ShopKeeperTalks.AfterPrologue)]
    public void Story_dialogue_starts_at_every_visit_and_early_closing_removes_the_shopkeeper(int fact)
    {
        Services.Resolve<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.ORVIK_IN_SHOP_LINES_ID, fact);
        var panel = ((Template)DialogPanelTemplate.Build).Copy(container: Services).Require<DialogPanel>();
        var button = Widgets.Button("Details");
        var plan = new AnimatorPlan().Bool("Pulse");
        var starts = 0;
        plan.Layer("Base").State("Still");
        var pulse = new SceneObject("Pulse").Add(new Animator(plan));
        Services.Signals.Subscribe<ShopKeeperSequenceStarted>(() => starts++);

        Keeper.BuildOrvik(panel, button, pulse);
        // Hidden before loading can finish. Once the assets have arrived no PropHub may turn up,
        // not even an inactive one.
        Keeper.Hide();
        game.Until(() => !Services.Resolve<IAddressablesManager>().IsBusy);
        game.Wait(1);
        Assert.Null(game.Host.Scenes.Find<PropHub>(includeInactive: true));

        for (var visit = 1; visit <= 2; visit++)
        {
            Keeper.BuildOrvik(panel, button, pulse);
            // The count is cumulative, so the second visit waits for a second start.
            game.Until(() => starts == visit);
            Assert.StartsWith("A word", game.Line, StringComparison.Ordinal);
            // One click handler on the second visit too means that Hide removed the earlier one.
            Assert.Equal((true, true, 1), (Keeper.ShopKeeperWantsToTalk, pulse.GetBool("Pulse"), button.Clicked.Count));
            game.Wait(12);
            // The talk has run out and the panel has faded, yet the shopkeeper stays until Hide.
            Assert.Equal((0, true), (panel.Root.Alpha, game.Person("orvik").ActiveSelf));
            Keeper.Hide();
            game.Frame();
        }

        Assert.Empty(game.Problems);
    }
}
