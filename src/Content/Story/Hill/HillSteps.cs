using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Poi;
using static MorvaneWorld.Content.Story.Hill;
using static MorvaneWorld.Content.Story.HillTalks;
using static MorvaneWorld.Graphs.FightGoals;
using static MorvaneWorld.Graphs.GraphQueries;
using static MorvaneWorld.Graphs.TransitionEffects;
using static MorvaneWorld.Story.FactDatabaseKeys;
using SoundAssets = MorvaneWorld.Content.Sounds.SoundAssets;

namespace MorvaneWorld.Content.Story;

/// <summary>The graphs of the quest's steps, in order.</summary>
public static class HillSteps
{
    public const string KnownHunterAddress = AssetsPaths.ROOT + "/story/conditions/s01_hill_known_hunter.asset";

    /// <summary>Must match the rows in "quests.json".</summary>
    private const int NestGold = 60, NestExperience = 200, LoafSeconds = 600, PractiseSeconds = 60;

    private const int KnownHunterLevel = 2, NestStep = 23;
    private const string Grandfather = "grandfather_hill", FluteFromAfar = "hill_flute";

    /// <summary>The sword that the player fights the hill with.</summary>
    public const int GrandmothersSword = 7;

    /// <summary>Balanced so that a player can win it with that sword by parrying right after the prologue. The loaf makes it safer.</summary>
    public static readonly FightOptions HillFight = new()
    {
        IsEpic = true,
        Danger = "hard",
        EnemyMaxHp = 3400,
        EnemyDamage = 52,
        EnemyDefense = 5,
        EnemyMinCooldown = 3,
        EnemyMaxCooldown = 4.2f,
    };

    /// <summary>The player holds him off until he has lost 60 % of his health, so he has more. It takes as long as the other fight.</summary>
    private static readonly FightOptions HoldingFight = HillFight with { EnemyMaxHp = 5600 };

    /// <summary>He is sung to sleep in the last sunlight, at whatever hour the player comes.</summary>
    private static readonly BackgroundLoadParams Evening = new() { SunColor = Color.FromHex("FFB478"), SunIntensity = 0.9f };

    public static StoryText HasStopped { get; } = new("hill_stopped", "The flute has fallen silent", "Die Flöte ist verstummt");

    public static StoryText HasBaked { get; } =
        new("hill_baked", "She has baked you something. It can wait.", "Sie hat dir etwas gebacken. Es eilt nicht.");

    public static StoryText UnderTheHill { get; } = new("hill_nest", "Under the Hill", "Unter dem Hügel");

    /// <summary>
    /// Ends when the player has reached the required level, which makes the baker appear on the map. The first time not behind the rewards or
    /// the panel that a new level opens, because nobody would see her come.
    /// </summary>
    public static GraphAsset<EventGraph> KnownHunter { get; } = new("s01_hill_known_hunter", g =>
    {
        var level = g.AtEveryLevel();
        g.If(level >= KnownHunterLevel, () => g.DrawAttention(SawBaker).End("Known")).Stop();
    });

    public static StoryScript Giver { get; } = new("s01_hill_complaint", QuestFigures.Person(Cast.Villager), (g, _) =>
    {
        g.Enter(Complaint).Scene(Complaint);
        g.If(Fact(Accepted) < 1, () => g.ToMap().End("Declined"));
        g.SetFact(Objective, AskFlautist).SetFact(PRE_FIGHT_GRAPHS, Bystanders.BakerWaits).SetTrackedQuest(QuestId).Finish("Success");
    });

    public static StoryScript Busker { get; } = new("s01_hill_flautist", QuestFigures.Person(Cast.Flautist), (g, _) => g
        .PlayAudio(SoundAssets.AddressOf("lullaby_unfinished"), FluteFromAfar).Enter(Audition).StopAudio(FluteFromAfar).Scene(Audition)
        .SetFact(MetFlautist, 1).SetFact(Objective, SearchHollow).EndQuestStep("Success").ToMap()
        .ShowGlossaryUnreadNotification(Cast.Flautist.Slug).End("Success"));

    /// <summary>The nest opens immediately. If the player leaves it, it remains on the map.</summary>
    public static StoryScript Hollow { get; } = new("s01_hill_hollow", QuestFigures.Signpost, (g, _) => g
        .Search(HillHollow.Search, g.Npc(Cast.Flautist.Slug), isBare: true).SetFact(Objective, ClearNest)
        .EndQuestStep("Success").QueueStoryGraph(NestStep).ToNextWindow().End("Success"));

    public static StoryScript Lodgers { get; } = new("s01_hill_lodgers", Until(IsNestCleared, "cellar_clicker"), (g, _) =>
    {
        g.If(Fact(IsNestCleared) < 1, () => FightLodgers(g), () => g.Enter(LastLine));
        g.Scene(LastLine).SetFact(Objective, Listen).AddExpiringEffect(Practising, PractiseSeconds).Finish("Success");
    });

    /// <summary>Starts automatically after a delay. It only advances the quest, so that it does not interrupt the player.</summary>
    public static StoryScript Practice { get; } = new("s01_hill_practice", QuestFigures.Signpost, (g, _) =>
        g.SetFact(Objective, HearHimOut).EndQuestStep("Success").Notify(HasStopped, Page).End("Success"));

    /// <summary>Optional: the baker comes to the player's own yard. It is removed when the quest ends.</summary>
    public static StoryScript Bread { get; } = new(
        "s01_hill_loaf",
        QuestFigures.BakerWithLoaf with
        {
            CustomMorvaneSensesSubtitle = HasBaked.Term,
            ShowOnCondition = true,
            ConditionGraphPath = KnownHunterAddress,
        },
        (g, _) =>
        {
            g.Enter(Invitation).Scene(Invitation);
            g.If(Fact(ShowsYard) < 1, () => g.ToMap().End("Declined"));
            g.Leave().Enter(new NonPoiInstanceData(Loaf.Speaker.Slug), Loaf.Background, forceAr: true).Scene(Loaf)
                .AddExpiringEffect(StonebarkLoaf, LoafSeconds).Finish("Success");
        });

    public static StoryScript Decision { get; } = new("s01_hill_repeat", QuestFigures.Person(Cast.Flautist), (g, _) =>
        g.Enter(Repeat).AddProp(QuestProps.CampfireAddress).Scene(Repeat).SetFact(Objective, FaceHill).Finish("Success"));

    public static StoryScript Awake { get; } = new("s01_hill_awake", Until(IsHillBeaten, Grandfather), (g, given) =>
    {
        g.If(Fact(IsHillBeaten) < 1, () => FightHill(g, given), () => g.Enter(g.Npc(Cast.Flautist.Slug), Lullaby.Background, Evening));
        g.SetFact(Outcome, Fact(Choice)).SetFact(Objective, Done);
        g.If(Fact(Choice) >= Dead, () => g.Scene(Quiet), () => g.Scene(Lullaby));
        g.ContinueWith(TollHouse.QuestId, TollHouse.MetHedda, TollHouse.Outcome);
        g.If(Fact(Choice) >= Dead, () => g.Finish("Dead"), () => g.Finish("Asleep"));
    });

    /// <summary>The flautist waits in the monster's place for a player who has left after the fight.</summary>
    private static QuestNodeSettings Until(int wonFact, string monster) =>
        QuestFigures.Monster(monster) with { Later = (When.Is(wonFact), QuestFigures.Person(Cast.Flautist)) };

    private static void FightLodgers(GraphBuilder g)
    {
        Out<MonsterInstance>[] lodgers = [g.Monster("cellar_clicker"), g.Monster("gravegnaw"), g.Monster("mossjaw")];
        var gear = g.PrepareNest(UnderTheHill.Term, lodgers, NestGold, NestExperience);
        g.Enter(lodgers[0], LastLine.Background);
        FightStep? previous = null;
        foreach (var lodger in lodgers)
        {
            var isLast = lodger == lodgers[^1];
            var options = new FightOptions { Previous = previous, IsEndingFight = isLast, EnemyMaxHp = 1300, EnemyDamage = 30 };
            previous = g.Fight(lodger, gear, options: options);
            g.WinOrLeave(previous, isLast ? IsNestCleared : null, lodgers);
        }
    }

    private static void FightHill(GraphBuilder g, QuestInputs given)
    {
        var hill = g.Monster(Grandfather);
        var gear = g.Prepare(hill, given.LookAt, options: new()
        {
            AvailableSwords = g.Items<Sword>(GrandmothersSword),
            RequireBomb = true,
            Danger = HillFight.Danger,
        });
        g.Enter(hill, Lullaby.Background, Evening);
        g.If(Fact(Choice) >= Dead, () => g.WinOrLeave(g.Fight(hill, gear, options: HillFight), IsHillBeaten), () =>
        {
            var holding = g.Fight(
                hill, gear, win: EnemyHP(40), options: HoldingFight,
                beforeStart: fight => g.SwapMonsterAnimations(fight.GameObject, new AnimationSwapData("idle", SleepyIdle.Create())));
            g.LeaveIfLost(holding);
            holding.Won().SetFactImmediately(IsHillBeaten, 1);
            // Stops all of them, because the current track depends on whether the player is cursed.
            g.StopAmbientMusicByCategories(TrackCategory.Enviro, TrackCategory.Combat, TrackCategory.Epic)
                .StopAmbientMusicByCategories(TrackCategory.Enviro, TrackCategory.Combat, TrackCategory.Cursed)
                // The player no longer follows his movements, and stands still until it is dark.
                .Stage(SetPlayerTrackingEffect(false), DelayEffect(1), FadeOutEffect(2)).CleanUpEnviroMechanic();
        });
    }
}
