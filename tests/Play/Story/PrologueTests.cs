/*
 * Plays the opening story from the first lesson until the game is open, including defeats,
 * restarts in the middle and a forced end. PlayStep, Visit and Hunt advance the story; a stopsAt
 * condition makes them return early, so that a test can look at a running fight or restart at that
 * point. Pass skips a step without playing it, and AssertGameIsOpen holds the state that both the
 * regular and the forced end must reach. Windows and Ends, recorded by the base class, show what
 * the player has seen.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Contracts;
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Journal;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Shop;
using MorvaneWorld.Story;
using MorvaneWorld.World;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Tests.Play;

public sealed class PrologueTests() : StoryGame(playsPrologue: true)
{
    /// <summary>
    /// Looked up on each access, so that it is also right after a restart.
    /// </summary>
    private bool IsTutorialFinished => Game.Get<Tutorial>().IsTutorialFinished;

    private IReadOnlyList<QuestProgress> DailyContracts => Game.Get<DailyContractsModule>().DailyContractProgresses;

    [Fact]
    public void A_new_player_learns_every_move_finds_the_trail_and_gets_the_sword_and_both_quests()
    {
        Assert.Equal("Success", PlayStep());
        Assert.Equal("Success", Visit(2));
        Assert.Equal(1, FactOf(S0_HAS_MEDALLION));
        Assert.False(IsTutorialFinished);

        // Decides how the following fights end, so it must be set before the step is played.
        LosesFights = true;
        Hunt(3);
        Assert.Equal("Lose", PlayStep());
        Game.Frames(120);
        // A defeat must leave the story idle and the tutorial open, so that the hunt can be tried
        // again.
        Assert.False(Graphs.IsBusy || IsTutorialFinished);
        Assert.Contains("ditch_hound: 0", KnownMonsters());
        AssertSameAfterRestart();

        LosesFights = false;
        Hunt(3);
        // Stops right after the hound is beaten and restarts there, to show that the step can be
        // resumed between its fight and its end.
        PlayStep(stopsAt: () => FactOf(Prologue.IsHoundBeaten) == 1);
        StartAgain();
        Hunt(3);
        // Measured inside the handler, because the player may have moved by the time the step
        // returns.
        var distanceToHound = 0f;
        Game.Signals.Subscribe<StoryMonsterDefeatedSignal>(hound =>
            distanceToHound = Vector3.Distance(hound.Position, Game.Get<LocationModule>().PlayerWorldSpaceLocation));
        Assert.Equal("Truth", PlayStep(stopsAt: () => Game.RunningFight is not null));
        Assert.InRange(distanceToHound, 14, 20);
        // Exactly one such window may have appeared in the whole prologue, despite the defeat and
        // the restarts.
        Assert.Equal(150, Assert.Single(Windows.OfType<QuestCompletedData>()).CurrencyRewards.Values.Sum());
        Assert.Contains(Windows, window => window is RewardItemWindowData);
        AssertGameIsOpen();
        Game.CloseWindows();
        // Orvik has just mentioned her. The map shows the player's new place after some frames.
        Game.Frames(60);
        var player = Game.Get<PlayerModule>().Transform.Position;
        // The giver must stand within 60 of the player, so that the next quest is easy to find.
        Assert.Single(Game.Pois<QuestPoiInstance>(), giver => giver is { IsQuestGiver: true, Activated: true }
            && giver.BehaviourGraphName == TollHouseSteps.Notice.Name && Vector3.Distance(giver.Position, player) < 60);
        AssertSameAfterRestart();
    }

    [Fact]
    public void First_lesson_shows_its_gesture_from_the_beginning_and_its_goal_with_a_sound()
    {
        var heardGoals = new List<bool>();
        Game.Signals.Subscribe<PlayAudioFromTagSignal>(sound =>
        {
            // The signal also carries other sounds; only those of the objectives matter.
            // Visibility is noted at the moment of the sound, as a later look could not tell
            // whether the goal was hidden then.
            if (sound.Object is EncounterObjectives goals)
                heardGoals.Add(IsSeen(goals));
        });
        PlayStep(stopsAt: () => Game.RunningFight is not null);
        var hints = Game.Host.Scenes.Find<TutorialHints>()!;
        Game.Until(() => !hints.Animator.GetState().Is(TutorialHints.IdleState));

        Assert.True(IsSeen(hints));
        Assert.False(hints.TryAgain.ActiveSelf);
        // One entry means that the sound came once, and true that the goal was visible with it.
        Assert.Equal([true], heardGoals);

        // Shown, fully opaque and not behind the fade.
        bool IsSeen(Component element) =>
            UserInterface.IsShown(element.Rect, out var alpha) && alpha == 1 && !Game.Get<FadeController>().Canvas.Enabled;
    }

    [Fact]
    public void Every_lesson_ends_for_a_player_who_only_strikes_once_a_second()
    {
        PlayStep(stopsAt: () => Game.RunningFight is not null);
        for (var lesson = 1; lesson <= 5; lesson++)
        {
            var fight = Game.RunningFight!;
            var reach = new Vector2(Game.Host.Screen.Size.X / 4, 0);
            // Striking is not what the third and the fourth teach.
            var limit = lesson is 3 or 4 ? 70 : 40;
            var blows = 0;
            // Runs until this very fight is over, as a following lesson is a different object.
            // With a limit of 40, the fortieth blow is still allowed and the test fails if the
            // fight goes on after it.
            for (; Game.RunningFight == fight; blows++)
            {
                Assert.True(blows < limit, $"Lesson {lesson} does not end.");
                // Turns the direction around each time, so strokes alternate between left and
                // right. Each one spans half the width, a quarter to either side of the middle.
                reach = -reach;
                Game.Swipe(Game.Host.Screen.Size / 2 - reach, Game.Host.Screen.Size / 2 + reach);
                Game.Frames(60);
            }

            // The second lesson is the last of its step, so that step is finished and the next one
            // visited before the third begins.
            if (lesson == 2)
            {
                PlayStep();
                Visit(2, stopsAt: () => Game.RunningFight is not null);
            }
            else
                PlayStep(stopsAt: () => Game.RunningFight is not null);
        }
    }

    [Fact]
    public void A_player_who_quits_goes_on_at_their_step_and_is_not_asked_for_their_name_again()
    {
        var wasBlack = false;
        // The screen must already be covered when the name window closes, so that nothing shows
        // through between it and the fight.
        Game.Signals.Subscribe<WindowClosed>(closed =>
            wasBlack |= closed.Window is TutorialCharacterPanelController && Game.Get<FadeController>().IsCovering);
        PlayStep(stopsAt: () => Game.RunningFight is not null);
        Assert.True(wasBlack);
        var name = Game.Get<IPlayerData>().PlayerName;
        StartAgain();
        // Restarted during the first fight, the player must get as far as two learnt lessons
        // without seeing the window for the name.
        PlayStep(stopsAt: () => FactOf(Prologue.LessonsLearnt) == 2);
        Assert.DoesNotContain(Windows, window => window is TutorialCharacterPanelData);
        StartAgain();
        Assert.Equal("Success", PlayStep(stopsAt: () => Game.RunningFight is not null));
        Assert.Equal(name, Game.Get<IPlayerData>().PlayerName);

        StartAgain();
        Game.Nearest<CloseFollowQuestPoi>();
        Assert.Equal("JOURNAL/S01_PROLOGUE/OBJECTIVE_1", Story.TrackedObjective);
        Assert.False(Graphs.IsBusy);
    }

    [Fact]
    public void Orvik_follows_the_player_and_is_always_visible()
    {
        Game.Until(() => Graphs.IsBusy);
        // Drops the opening talk, so that the first step can be passed without playing it.
        Graphs.InterruptGraph();
        Pass(1);
        var camera = Game.Get<ICameraSource>().CurrentCamera;
        var places = new HashSet<Vector3>();
        // He waits for somebody who runs towards him.
        var start = Game.Nearest<CloseFollowQuestPoi>().Transform.Position;
        // Moves beyond his place by 100, which counts as coming towards him, so he must not move.
        Game.JumpTo(start + Vector3.UnitX * 100);
        Game.Frames(120);
        Assert.Equal(start, Game.Nearest<CloseFollowQuestPoi>().Transform.Position);
        for (var walk = 0; walk < 9; walk++)
        {
            // Nine walks of 250 each must bring him to nine different places, which the set of
            // positions counts at the end.
            Game.JumpTo(Game.AvatarPosition + Vector3.UnitX * 250);
            Game.Frames(120);
            places.Add(Game.Nearest<CloseFollowQuestPoi>().Transform.Position);
            var place = camera.WorldToScreen(Game.Nearest<CloseFollowQuestPoi>().Transform.Position).AsVector2() / Game.Host.Screen.Size;
            Assert.True(place is { X: > 0.08f and < 0.92f, Y: > 0.15f and < 0.9f }, $"Orvik is at the edge of the screen or outside: {place}");
        }

        Assert.Equal(9, places.Count);
    }

    [Fact]
    public void The_forced_end_pays_once_over_a_cut_connection_and_its_scroll_summons_a_fight()
    {
        // In the middle of the first talk.
        PlayStep(stopsAt: () => Game.Get<IEnviroModule>().IsActive);
        // Shows that the contracts checked later come from the forced end and were not there
        // before.
        Assert.Empty(DailyContracts);
        Game.WithoutServer(() =>
        {
            // Sent while there is no server, so the rewards can only be settled once the
            // connection is back, and must then be paid a single time.
            Game.Signals.Fire(new ForceTutorialFinishedSignal());
            Game.Frames(60);
        });
        Game.UntilBackOnMap();
        AssertGameIsOpen();
        Game.CloseWindows();

        var summoned = Game.Nearest<SummonedMonsterOnMapController>();
        Graphs.StartSummonedFightGraph((MonsterInstance)summoned.PoiInstance, null, useBiome: true);
        var fight = Game.StartPreparedFight();
        Game.SkipTime(TimeSpan.FromSeconds(4));
        Kill(fight.Enemy);
        Game.UntilBackOnMap();

        Assert.Contains("standard_summoned_fight:Win", Ends);
        // Just one victory window, as the prologue's own fights were skipped.
        Assert.Single(Windows.OfType<CombatWinData>());
        AssertSameAfterRestart();
        // The scroll was used up by the summoning, and the restart must not bring it back.
        Assert.Equal(0, Game.Get<PlayerStorages>().SummoningScrolls.ItemsCount());
        Assert.Empty(Game.Get<PlayerModifiersModule>().Modifiers);
    }

    [Fact]
    public void The_trail_follows_a_player_who_travels_on_and_back()
    {
        Game.Until(() => Graphs.IsBusy);
        Graphs.InterruptGraph();
        Pass(1);
        Pass(2);
        foreach (var way in (float[])[3000, -3000])
        {
            Game.JumpTo(Game.AvatarPosition + Vector3.UnitX * way);
            // The third point must follow the player: after a jump of 3000 it has to be within 700
            // again, in both directions.
            Game.Until(() => Vector3.Distance(PointOf(3).Position, Game.AvatarPosition) < 700);
        }

        Assert.Empty(Game.Problems);
    }

    /// <summary>Ends a step without playing it.</summary>
    private void Pass(int node)
    {
        // Runs a small graph in place of the real one, which does nothing but end the step with
        // success. The node must already have a point on the map, and the wait makes sure that it
        // is gone before the next one is passed.
        Start(g => g.EndQuestStep("Success").End("Success"), node, PointOf(node).Id);
        Game.Until(() => !Graphs.IsBusy && Story.GetQuestNodeInstanceByQuestNodeId(node) is null);
    }

    private void AssertGameIsOpen()
    {
        Assert.True(IsTutorialFinished);
        Assert.Equal([1, 1, 1], [FactOf(S0_HAS_MEDALLION), FactOf(ORVIK_HAS_JOINED), FactOf(ORVIK_IN_SHOP_LINES_ID)]);
        // Sorted, because the order of the keys is not fixed; the expected ids must be listed in
        // ascending order.
        Assert.Equal([TollHouse.QuestId, Hill.QuestId], Story.LockedJournalLogs.Keys.Order());
        Assert.Null(Story.GetQuestNodeInstanceByQuestNodeId(231));
        // Waited for rather than asserted, since the contracts may arrive some time after the
        // tutorial has ended.
        Game.Until(() => DailyContracts.Count == DailyContractsModule.CONTRACTS_CAP);
        // The scroll has been paid and used.
        Game.Until(() => Game.Get<IPoiModule>().Instances.Values.OfType<SummonedMonsterInstance>().Any());
    }
}
