/*
 * Checks how kills turn into knowledge tiers and which notifications this raises. The constructor
 * subscribes to the notification signals and to Updated, and writes each as a short text into one
 * list. A test performs a step and compares Heard(), which also empties the list, so each
 * comparison covers just the events since the last one. The tier test uses MonsterKnowledge
 * directly, without the bestiary.
 */
using MorvaneWorld.Character;
using Monster = MorvaneWorld.Data.Monster;
using MonsterDifficulty = MorvaneWorld.Data.MonsterDifficulty;

namespace MorvaneWorld.Tests.Game.Character;

public sealed class BestiaryTests
{
    private readonly SignalBus signalBus = new();
    private readonly Storage<Monster> monsters = new();
    /// <summary>
    /// One list for all kinds of events, so that their order relative to each other is tested too.
    /// </summary>
    private readonly List<string> heard = [];
    private readonly BestiaryKnowledge bestiary;

    public BestiaryTests()
    {
        // Only monster 7 is stored, which makes any other id unknown to the bestiary.
        monsters.Add(7, Make(7));
        bestiary = new BestiaryKnowledge(monsters, signalBus);
        signalBus.Subscribe<ShowNotification>(signal => heard.Add(signal.Data.Property.ToString()));
        signalBus.Subscribe<RegisterUnreadNotificationEvent<string>>(signal =>
            heard.Add($"unread {string.Join('/', signal.ContainerIDs)}/{signal.ID}"));
        signalBus.Subscribe<RegisterClaimNotificationEvent<string>>(_ => heard.Add("claim"));
        signalBus.Subscribe<UnregisterClaimNotificationEvent<string>>(_ => heard.Add("claimed"));
        bestiary.Updated += known => heard.Add($"kills {known.Kills}");
    }

    [Fact]
    public void Tiers_are_reached_by_kills_and_claimed_one_by_one()
    {
        var known = new MonsterKnowledge(17, 0, Make(1), unlocked: true);
        // 17 kills reach tier 2 while no tier has been claimed, so there is something to claim at
        // once.
        Assert.Equal((2, 2, 5, true), (known.CurrentKnowledgeLevel, known.Progress, known.NextLevelTarget, known.CanClaim));

        var claimable = 0;
        known.TierClaimable += _ => claimable++;
        known.ClaimTier(1);
        // Claiming tier 1 announces tier 2, which was already reached, and so leaves CanClaim
        // true.
        Assert.Equal((1, true), (claimable, known.CanClaim));
        known.ClaimTier(2);
        known.Add(18);
        known.ClaimTier(3);
        // With 17 + 18 = 35 kills the last tier is reached and claimed; NextLevelTarget is then -1
        // because no tier follows.
        Assert.Equal((true, -1, MonsterKnowledge.State.Finished), (known.IsMaxed, known.NextLevelTarget, known.KnowledgeState));
    }

    [Fact]
    public void New_monster_is_unlocked_killed_and_its_tier_claimed()
    {
        bestiary.AddKnowledge(monsters.Get(7), 0, sendHeadUpNotifications: true);
        // Zero kills still unlock the entry. The unread path consists of the containers, the
        // rarity slug and the monster's slug.
        Assert.Equal(["Overridable", "unread Main/Bestiary/rare/monster_7", "kills 0"], Heard());

        bestiary.AddKnowledge(monsters.Get(7), 1, true);
        Assert.Equal(["Overriding", "unread Main/Bestiary/rare/monster_7", "kills 1"], Heard());

        bestiary.AddKnowledge(monsters.Get(7), 4, true);
        // 1 + 4 = 5 kills reach the first tier, so a claim notification replaces the unread one.
        Assert.Equal(["claim", "kills 5"], Heard());

        bestiary.GetKnowledge(7)!.ClaimTier(1);
        Assert.Equal(["claimed"], Heard());
    }

    [Fact]
    public void Initial_data_notifies_only_about_claimable_tiers()
    {
        bestiary.FillInitialData(new GetKilledMonstersResponse
        {
            KilledMonsters = new Dictionary<int, int> { [7] = 6, [99] = 1000 },
            ClaimedMonsterKnowledgeTiers = new Dictionary<int, int>(),
        });
        // Six kills pass the first tier and none is claimed. Loading is silent otherwise: no
        // unread entry and no "kills" update.
        Assert.Equal(["claim"], Heard());
        // The 1000 kills of the unknown monster 99 are dropped and do not enter the sum.
        Assert.Equal(6, bestiary.GetAllKilledMonstersSum());
        Assert.Null(bestiary.GetKnowledge(99));
    }

    /// <summary>
    /// Tier 1 needs five kills. DifficultySettings is null, so code exercised with this monster
    /// must not read it.
    /// </summary>
    private static Monster Make(int id) => new($"monster_{id}", new Storage<MonsterDifficulty>())
    {
        Id = id,
        Family = new Family(Family.ID.GhastrilID, "Ghastril"),
        RaritySettings = new RaritySettings { Slug = "rare", Name = "Rare" },
        DifficultySettings = null!,
        KnowledgeLevels = new Dictionary<int, MonsterKnowledgeLevel> { [1] = new(5, 2, 10), [2] = new(10, 2, 20), [3] = new(20, 2, 30) },
    };

    private List<string> Heard()
    {
        // Copies before clearing, because the subscriptions keep writing to the same list.
        var result = heard.ToList();
        heard.Clear();
        return result;
    }
}
