/*
 * Plays a day by setting the manual clock and sending requests through one ServerSession, which
 * the encounters, the shopping and the errands share, so they all see the same clock and purse.
 * PlayDay fixes the order: brews, contracts and quests first, then the fights, then rewards,
 * selling and shopping. FindNews comes last and compares what the player has with everything seen
 * before. Callers read News and Purchases between two calls of PlayDay, which clears both.
 */
namespace MorvaneWorld.Bench.Balance;

/// <summary>Plays 45 minutes a day. The server decides all rewards, and every fight is fought.</summary>
internal sealed class SimulatedPlayer : IDisposable
{
    private const int FightsADay = 8;
    private const int HerbsADay = 6;
    private const int MetresBetweenFights = 300;
    private const int HourOfPlay = 17;

    /// <summary>The steps of the quests in their order, and the day on which the player does them.</summary>
    private static readonly (int Day, int Step, string Exit)[] Story =
    [
        (2, 10, "Success"), (2, 11, "Success"), (2, 12, "Enough"), (2, 13, "Success"), (2, 14, "Served"),
        (4, 20, "Success"), (4, 21, "Success"), (4, 22, "Success"),
        (5, 23, "Success"), (5, 24, "Success"), (5, 25, "Success"), (5, 26, "Success"), (5, 27, "Asleep"),
    ];

    private readonly Errands errands;
    private readonly DateTimeOffset firstDay;
    /// <summary>
    /// Everything ever seen. The kind is part of the key, so one id in two kinds counts as two
    /// things.
    /// </summary>
    private readonly HashSet<(ItemTypeIds, int)> known = [];
    private int day;

    public SimulatedPlayer(FightSimulation fights, int seed)
    {
        Session = new ServerSession(seed);
        Encounters = new Encounters(Session, fights, seed);
        Shopping = new Shopping(Session);
        errands = new Errands(Session);
        firstDay = Session.Clock.Now.Date.AddHours(HourOfPlay);
        // Records what a new player starts with. PlayDay clears News before the first day, so none
        // of this is reported as new.
        FindNews();
    }

    public ServerSession Session { get; }

    public Encounters Encounters { get; }

    public Shopping Shopping { get; }

    /// <summary>Whether the bag would be full by now if the player had neither sold nor thrown away anything.</summary>
    public bool WouldBagBeFull
    {
        get
        {
            var bag = Session.Bag();
            IReadOnlyDictionary<int, int>[] stacks =
            [
                bag.IngredientMap, bag.BombMap, bag.PotionMap, bag.OilMap, bag.LureMap, bag.SensesPotionMap, bag.ConsumablesMap,
                bag.FriendsPacksMap, bag.SummoningScrollsMap,
            ];
            // With 30 items discarded and 70 in the bag, a bag of 100 counts as full.
            return errands.Discarded + stacks.Sum(kind => kind.Values.Sum()) >= bag.BagSize;
        }
    }

    /// <summary>Skills, equipment, stations and recipes that the player has today for the first time.</summary>
    public List<string> News { get; } = [];

    public void PlayDay()
    {
        // The first call plays at firstDay itself and leaves day at 1, so the days in Story count
        // from 1. The time is computed from firstDay, so the minutes played do not add up over the
        // days.
        Session.Clock.Now = firstDay.AddDays(day++);
        Shopping.Purchases.Clear();
        News.Clear();
        errands.Brew();
        errands.RenewContracts();
        foreach (var (_, step, exit) in Story.Where(step => step.Day == day))
            CompleteStep(step, exit);
        Encounters.FightNest();
        // Summoned monsters take the first of the eight fights, and monsters from the map fill the
        // rest. An empty list leaves all eight to the map.
        var summoned = Shopping.Summon();
        for (var fight = 0; fight < FightsADay; fight++)
        {
            Walk();
            if (fight < summoned.Count)
                Encounters.FightSummoned(summoned[fight]);
            else
                Encounters.FightAnyMonster();
        }

        Gather();
        errands.Brew();
        errands.ClaimRewards();
        errands.EmptyBag();
        // Rewards and sales come before this, so that their gold can be spent today.
        Shopping.Buy();
        FindNews();
    }

    public void Dispose() => Session.Dispose();

    private void Walk()
    {
        Session.Clock.Advance(TimeSpan.FromMinutes(2));
        Session.Ask<DistanceTraveledResponse>(new DistanceTraveledRequest(MetresBetweenFights));
    }

    private void CompleteStep(int step, string exit)
    {
        Session.Clock.Advance(TimeSpan.FromMinutes(2));
        var points = Session.Ask<GetActiveQuestNodeInstancesResponse>(new GetActiveQuestNodeInstancesRequest()).QuestNodeInstances
            .Concat(Session.Look().QuestNodeInstancePlacements.Select(giver => giver.Entity!));
        // The step may be active already or still wait at a giver on the map. A missing or refused
        // step ends the run with an exception instead of being skipped.
        if (points.FirstOrDefault(point => point.QuestNodeId == step) is not { } open
            || !Session.Ask<EndBehaviourGraphResponse>(new EndBGRequest(open.InstanceId, exit)).Success)
            throw new InvalidOperationException($"Quest step {step} is not open.");
    }

    private void Gather()
    {
        foreach (var herb in Session.Look().HerbPlacements.Take(HerbsADay))
        {
            Session.Clock.Advance(TimeSpan.FromMinutes(1));
            Session.Ask<GatherHerbResponse>(new GatherHerbRequest(herb.Entity!.InstanceId));
        }
    }

    private void FindNews()
    {
        var equipment = Session.Equipment();
        var all = equipment.Swords.Select(id => (ItemTypeIds.Swords, id))
            .Concat(equipment.Armors.Select(id => (ItemTypeIds.Armors, id)))
            .Concat(Session.Stations().Keys.Select(id => (ItemTypeIds.Brewer, id)))
            .Concat(Session.Ask<GetSkillsResponse>(new GetSkillsRequest()).Skills.Select(id => (ItemTypeIds.Skill, id)))
            .Concat(Session.Data.Catalogue.Recipes.Where(recipe => recipe.RequiredLevel <= Session.Level)
                .Select(recipe => ((ItemTypeIds)recipe.ItemTypeId, recipe.Output)));
        // Add returns false for a known pair, so two recipes with the same output are reported
        // once.
        foreach (var (kind, id) in all)
            if (known.Add((kind, id)))
                News.Add(Session.NameOf(kind, id));
    }
}
