/*
 * Plays dialogues in a running game and checks how they end: heard to the last line, left early or
 * cut off by a restart. A test starts a talk through the shopkeeper or as a small graph, drives it
 * with Continue or leaves it with Surrender, and then reads the recorded Ends and the state of the
 * map or shop.
 */
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Shop;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class TalkInGameTests : GraphGame
{
    private DialogPanel? Panel => Game.Host.Scenes.Find<DialogPanel>();

    /// <summary>
    /// Each round creates a new provider, so the position in the sequence has to come from what
    /// saveUsed stored. There are three lines, and the fourth request starts over with the first.
    /// </summary>
    [Fact]
    public void Curiosities_go_round_from_session_to_session() => Assert.Equal(
        ["shop_curio_1", "shop_curio_2", "shop_curio_3", "shop_curio_1"],
        Enumerable.Range(0, 4).Select(_ => Game.Boot.GameScope!.Create<CuriosLinesProvider>().GetLine(saveUsed: true)!.EntryDialogGraph.Name));

    [Fact]
    public void Orviks_news_can_be_left_heard_again_and_are_gone_once_heard_to_the_end()
    {
        var keeper = Game.Get<ShopKeeperModule>();
        Game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.ORVIK_IN_SHOP_LINES_ID, ShopKeeperTalks.AfterPrologue);
        Game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.ORVIK_HAS_JOINED, 1);
        var news = keeper.GetConversationData(saveUsed: false).EnviroDialogGraph!;

        keeper.StartFullDialog(news);
        Game.Until(() => Panel is { ContinueOption.IsOffered: true });
        Game.Surrender();
        Game.UntilBackOnMap();
        Assert.True(keeper.ShopKeeperWantsToTalk);

        // Begun in the shop, it ends there.
        var shop = Game.OpenFromMenu<ShopPanelView>(GUIPanelIdentifier.Shop);
        Game.ClickWhenShown(shop.ShopKeeperView.DetailsDialogButton);
        Game.Until(() => Panel is { ContinueOption.IsOffered: true });
        Game.Surrender();
        // The shop being visible is not enough: the graph must have finished and input must be
        // accepted again before the panel can be judged.
        Game.Until(() => !Graphs.IsBusy && Game.IsListening && shop.IsVisible);
        Game.Frames(60);
        Assert.Equal((GUIPanelIdentifier.Shop, true), (Game.CurrentPanel, shop.IsVisible));
        Assert.True(Game.Host.RenderScene.IsFrozen);
        Game.ReturnToMap();

        keeper.StartFullDialog(news);
        // The two talks that were left have already added an entry each to Ends, so the third
        // entry marks the end of this one.
        Game.Until(() =>
        {
            Continue();
            return Ends.Count == 3;
        });
        Game.UntilBackOnMap();

        Assert.Equal($"{news.Name}:End", Ends[^1]);
        Assert.False(keeper.ShopKeeperWantsToTalk);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Talk_can_be_left_while_a_line_is_spoken_over_a_black_picture()
    {
        var fade = Game.Get<FadeController>();
        Start(g => g.Enter(PrologueTalks.Reckoning).Talk(PrologueTalks.Reckoning).BackToMap().End("Done"));
        Game.Until(() =>
        {
            // Continue must stop as soon as the fade canvas is enabled with a negative order, or
            // its click could move the talk past the line that is to be interrupted.
            var isFading = fade.Canvas is { Enabled: true, Order: < 0 };
            if (!isFading)
                Continue();
            return isFading && fade.IsCovering;
        });

        Game.Surrender();
        Game.UntilBackOnMap();
        // Nothing follows the colon because the talk was left before it reached its end "Done".
        Assert.Equal(["test:"], Ends);
    }

    [Fact]
    public void Person_who_was_loading_at_a_restart_does_not_appear_in_the_next_game()
    {
        var person = Game.Boot.GameScope!.Create<DialogNPCSpawner>("orvik");
        person.Load();
        // No frame has passed since Load, so the model is still missing and the restart falls into
        // the loading.
        Assert.Null(person.ActorModel);

        Game.PlayAnew(() => Game.Signals.Fire(new ResetGame()));

        // On a fast machine the model is loaded before the restart, which then destroys it.
        Assert.True(person.ActorModel is null or { IsDestroyed: true });
    }

    /// <summary>
    /// Takes the first answer if there is one, and otherwise clicks on the screen to go on. It does
    /// nothing while the panel is absent or transparent, so it can be called on each poll.
    /// </summary>
    private void Continue()
    {
        if (Panel?.OfferedResponses.FirstOrDefault() is { } answer)
            Game.Click(answer.ResponseButton);
        else if (Panel is { Root.Alpha: > 0 })
            Game.ClickAt(Game.Host.Screen.Size * new Vector2(0.5f, 0.7f));
    }
}
