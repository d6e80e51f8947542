/*
 * Plays encounters in which a baker waits beside a monster, talks before the fight and comments on
 * it afterwards. A fact arms the talk before the fight; the tests then meet a monster through a
 * graph or by tapping it on the map, and TalkUntil answers the dialogue. Results are read from the
 * graph ends and windows that the base class records, and from the banners collected here.
 */
using MorvaneWorld.Content.Story;
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Tests.Play;

/// <summary>People who wait beside ordinary monsters after a quest has asked them to.</summary>
public sealed class BystanderTests : GraphGame
{
    /// <summary>
    /// Filled by the subscription in the constructor, and not cleared, so a banner from any earlier
    /// moment of the test counts.
    /// </summary>
    private readonly List<string> banners = [];

    public BystanderTests()
        : base(isDeveloper: true) => Game.Signals.Subscribe<ShowNotification>(shown => banners.Add(shown.Data.Message));

    private IFactDatabaseModule Facts => Game.Get<IFactDatabaseModule>();

    [Fact]
    public void Spared_monster_ends_the_encounter_before_the_fight()
    {
        Meet("Good boy.");
        Game.UntilBackOnMap();

        Assert.Equal(["baker_before_fight:Terminate"], Ends);
        // The fact must be back at zero, or the baker would wait at the next monster too.
        Assert.Equal(0, Facts.GetFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS));
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Won_fight_is_commented_once()
    {
        Meet("Stand back.");
        Kill(Game.StartPreparedFight().Enemy);
        Game.UntilBackOnMap();

        Assert.Equal(["baker_before_fight:Continue", "standard_fight:Win", "baker_after_fight:Continue"], Ends);
        Assert.Contains(Texts.Translate(Bystanders.NeedsCat.Term), banners);
        Assert.Equal(0, Facts.GetFact(FactDatabaseKeys.POST_FIGHT_GRAPHS));
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void Comment_waits_until_the_player_has_killed_the_monster_that_it_is_about()
    {
        Facts.ApplyFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS, Bystanders.BakerWaits);
        var watched = TapMonster(view => view.MonsterData.IsCommon());
        TalkUntil(() => Ends.Count > 0);
        // The player loses on purpose, so the comment stays due for this monster.
        Kill(Game.StartPreparedFight().Player);
        Game.UntilBackOnMap();

        // A victory over a different monster, started by a graph, must not trigger the comment.
        Run("Fight(\"ditch_hound\")");
        Kill(Game.StartPreparedFight().Enemy);
        Game.UntilBackOnMap();
        Assert.DoesNotContain(Texts.Translate(Bystanders.NeedsCat.Term), banners);

        Game.ReturnToMap();
        // Found again by its id, since the comment is tied to this one instance.
        TapMonster(view => view.PoiInstance.Id == watched);
        Kill(Game.StartPreparedFight().Enemy);
        Game.UntilBackOnMap();
        Assert.Contains(Texts.Translate(Bystanders.NeedsCat.Term), banners);
        Assert.Empty(Game.Problems);
    }

    /// <summary>A scene removes the monster's view, which would otherwise be the target of the camera.</summary>
    [Fact]
    public void Window_has_its_own_picture_of_the_monster_after_a_scene()
    {
        Facts.ApplyFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS, Bystanders.BakerWaits);
        TapMonster(view => view.MonsterData.IsCommon());
        TalkUntil(() => Windows.OfType<CombatPreparationStartedSignal>().Any());

        // Null means that the window has no map view to look at and must provide its own picture.
        Assert.Null(Windows.OfType<CombatPreparationStartedSignal>().Single().LookAtTransform);
        Assert.Empty(Game.Problems);
    }

    private void Meet(string answer)
    {
        Facts.ApplyFact(FactDatabaseKeys.PRE_FIGHT_GRAPHS, Bystanders.BakerWaits);
        Run("Fight(\"ditch_hound\")");
        // Returns once the first graph has ended, whether the answer spared the monster or led to
        // a fight.
        TalkUntil(() => Ends.Count > 0, answer);
    }

    private long TapMonster(Func<MonsterOnMapController, bool> fits)
    {
        var view = Game.RideToNearest(fits);
        Game.Tap(view);
        return view.PoiInstance.Id;
    }

    /// <param name="answers">By default those that lead to the fight.</param>
    private void TalkUntil(Func<bool> isDone, params string[] answers)
    {
        var player = new StepPlayer(Game, _ => { }) { Answers = answers is [] ? ["Stand back.", "It also eats"] : answers };
        Game.Until(() =>
        {
            // Stops answering after the first graph has ended, but goes on polling, as a condition
            // such as an open window may come true later.
            if (Ends.Count == 0)
                player.TakeTurn();
            return isDone();
        });
    }
}
