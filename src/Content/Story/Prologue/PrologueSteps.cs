using MorvaneWorld.Analytics;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Graphs;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using static MorvaneWorld.Content.Story.Prologue;
using static MorvaneWorld.Content.Story.PrologueTalks;
using static MorvaneWorld.Graphs.FightGoals;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.Story.FactDatabaseKeys;

namespace MorvaneWorld.Content.Story;

/// <summary>The graphs of the quest's steps, in order.</summary>
public static class PrologueSteps
{
    private const int TarPot = 1001, VarnelsSword = 9;

    /// <summary>
    /// The monster's health in percent at which a lesson ends anyway. That is after some 30 blows, so that it also ends for players who cannot
    /// keep its tempo.
    /// </summary>
    private const float StrikeLessonEnd = 75;

    /// <summary>In lessons about something else than blows. Later, because players who strike a lot at first would otherwise never learn it.</summary>
    private const float OtherLessonEnd = 50;

    /// <summary>The monster causes little damage, and survives long enough for the player to reach the goal.</summary>
    private static readonly FightOptions Lesson = new()
    {
        TutorialEnabled = true,
        EnemyMaxHp = 9000,
        EnemyDamage = 6,
        PlayerBrainPatches = [],
    };

    /// <summary>For all lessons except the parry: the monster does not attack.</summary>
    private static readonly FightOptions Unopposed = Lesson with { EnemyMinCooldown = 3600, EnemyMaxCooldown = 3600 };

    public static StoryScript Start { get; } = new("s01_prologue_start", QuestFigures.Signpost, (g, _) =>
    {
        g.AwaitBareMap().GameAnalyticsProgression(ProgressionStatus.Start, ProgressionEventKey.START);
        // Switching to AR during the dialogue restarts the dialogue, but not the comic.
        g.If(Fact(IsNamed) < 1 & !IsRestarted, () => g.HideGUI().Comic(PrologueScenes.OldRoad));
        g.Enter(Ditch);
        g.If(Fact(IsNamed) < 1, () => g.Scene(Ditch).CreateCharacter().SetFactImmediately(IsNamed, 1));
        Teach(
            g, 1, Named,
            "DUMMY:COMBAT:STEP_1",
            Hit(5, "UI/TUTORIAL/FAST_ATTACK", HitType.Fast),
            Unopposed with { TutorialMode = TutorialMode.Fast });
        Teach(
            g, 2, Harder,
            "DUMMY:COMBAT:STEP_2",
            TimedHit(3, "UI/TUTORIAL/STRONG_ATTACK"),
            Unopposed with { TutorialMode = TutorialMode.Strong },
            kills: true);
        g.Scene(OneSoup).SetFact(Objective, Practise).Finish("Success");
    });

    public static StoryScript Lessons { get; } = new("s01_prologue_lessons", QuestFigures.Person(Cast.Orvik), (g, _) =>
    {
        g.Enter(Relatives);
        Teach(
            g, 3, Relatives,
            "DUMMY:COMBAT:STEP_3",
            Parry(2, "UI/TUTORIAL/PARRY"),
            Lesson with { TutorialMode = TutorialMode.Parry, EnemyMinCooldown = 4, EnemyMaxCooldown = 5 },
            // Time to read the note before the first attack.
            new() { Signs = [], Effects = g.Effects(new SerializableEffect(EffectBehaviourType.AddEnemyCooldown, 2500, ApplyTime.OnTargetSet)) },
            endsAt: OtherLessonEnd);
        Teach(
            g, 4, Tricks,
            "QUEST:prolog_02_obelisk",
            SignCast(1, "UI/TUTORIAL/SIGN_CAST") & BombThrow(1, "UI/TUTORIAL/BOMB_THROW"),
            Unopposed with { PlayerBrainPatches = ["tutorialsigns"], PlayerSignsStartCooldown = 0f },
            new() { Bomb = g.Item<Bomb>(TarPot), BombQuantity = 3 },
            endsAt: OtherLessonEnd);
        Teach(
            g, 5, Temper,
            "QUEST:prolog_02_sword",
            Hit(1, "UI/TUTORIAL/PROPER_FINISHER", HitType.ProperFinisher),
            Unopposed with
            {
                // Only strong attacks fill the bar, so the hints show their tempo again.
                TutorialMode = TutorialMode.Strong,
                PlayerBrainPatches = ["adrenaline"],
                SwordBrainPatches = ["fastswordattack", "strongswordattack", "parry", "tutorial"],
            },
            new() { Signs = [], Effects = g.Effects(new SerializableEffect(EffectBehaviourType.GenerateAdrenaline, 60, ApplyTime.OnTargetSet)) },
            kills: true);
        g.Scene(Medallion).SetFact(S0_HAS_MEDALLION, 1).SetFact(Objective, FindVarnel).EndQuestStep("Success");
        g.ToggleMedallion().Fire(new ToggleMorvaneSensesUsabilitySignal(true)).ToMap().End("Success");
    });

    /// <summary>Skips the investigation and the fight if the player returns after them.</summary>
    public static StoryScript Trail { get; } = new("s01_prologue_trail", QuestFigures.Signpost, (g, _) =>
    {
        g.If(
            Fact(Objective) < ChaseHound,
            () => g.Search(PrologueScenes.TollPost, g.Npc(Cast.Orvik.Slug)).SetFactImmediately(Objective, ChaseHound),
            () => g.Enter(Reckoning));
        var hound = g.Monster("ditch_hound");
        g.If(Fact(IsHoundBeaten) < 1, () => Chase(g, hound));
        OpenTheGame(g.Scene(Reckoning)).SetFact(Objective, Done)
            .GameAnalyticsProgression(ProgressionStatus.Complete, ProgressionEventKey.START);
        // Without the GUI in front of it, and until it lies on the ground.
        g.Leave().HideGUI().ReachQuestPoint().Stage(FadeInEffect()).ShowDespawningMonster(hound).Stage(DelayEffect(2.5f)).ShowGUI();
        // Runs on the map, because the end of the tutorial summons monsters and opens windows.
        g.If(Fact(Told) >= Lie, () => g.EndQuestStep("Lie").End("Lie"), () => g.EndQuestStep("Truth").End("Truth"));
    });

    /// <summary>Started by <see cref="MorvaneWorld.Story.ForceTutorialFinishedSignal"/>. It also grants the sword.</summary>
    public static StoryScript ForcedEnd { get; } =
        new("s00/tutorial/tut_exit", QuestFigures.Signpost, (g, _) => OpenTheGame(g).EndQuestStep("Success").End("Success"));

    /// <summary>The server sets the same facts for players who skip the prologue.</summary>
    private static GraphBuilder OpenTheGame(GraphBuilder g) => g
        .SetFact(S0_HAS_MEDALLION, 1)
        .SetFact(TUTORIAL_FINISHED, 1)
        .SetFact(ORVIK_HAS_JOINED, 1)
        .SetFact(ORVIK_IN_SHOP_LINES_ID, ShopKeeperTalks.AfterPrologue);

    private static void Chase(GraphBuilder g, Out<MonsterInstance> hound)
    {
        var gear = g.Equipment(new() { Sword = g.Item<Sword>(VarnelsSword), Bomb = g.Item<Bomb>(TarPot), BombQuantity = 2 });
        var first = g.Fight(hound, gear, options: new() { EnemyDamage = 35 });
        first.Lost(() =>
        {
            g.Defeat().CleanUpEnviroMechanic().Scene(Sausage);
            g.WinOrLeave(g.Fight(hound, gear, options: new() { EnemyDamage = 12 }), IsHoundBeaten);
        });
        first.Won(() => g.SetFactImmediately(IsHoundBeaten, 1).Victory(first).CleanUpEnviroMechanic());
    }

    /// <summary>
    /// A talk and a fight that ends when the goal has been reached, or after enough blows. It cannot be lost. A player who leaves later does not
    /// repeat it.
    /// </summary>
    /// <param name="number">Counts the lessons of all steps.</param>
    /// <param name="key">Under which analytics reports the lesson.</param>
    private static void Teach(
        GraphBuilder g, int number, TalkScript talk, string key, FightGoal goal, FightOptions options, EquipmentOptions? gear = null,
        bool kills = false, float endsAt = StrikeLessonEnd) => g.If(Fact(LessonsLearnt) < number, () =>
    {
        g.Scene(talk).GameAnalyticsProgression(ProgressionStatus.Start, key);
        var fight = g.Fight(
            g.Monster("gravegnaw"),
            g.Equipment(gear ?? new() { Signs = [] }),
            win: goal & EnemyHP(endsAt).Interrupting(),
            options: options with { IsEndingFight = kills });
        fight.Won(() =>
        {
            g.SetFactImmediately(LessonsLearnt, number);
            if (kills)
                g.Victory(fight);
            else
                g.Stage(DelayEffect(0.8f), FadeOutEffect());
        });
        fight.Lost(() => g.Defeat());
        g.CleanUpEnviroMechanic().GameAnalyticsProgression(ProgressionStatus.Complete, key);
    });
}
