/*
 * Claims the knowledge rewards of one monster tier by tier, first with one kill too few and then
 * with just enough. The test sets the kills directly on the player of a RuleBench, and the claims
 * run as ordinary requests.
 */
namespace MorvaneWorld.Tests.Server;

public class ProfileTests
{
    [Fact]
    public void Each_tier_of_knowledge_needs_its_own_kills_and_is_paid_once()
    {
        using var bench = new RuleBench();
        // A monster with several tiers is needed to show that their thresholds add up.
        var tiers = TestServer.Data.Catalogue.MonsterDescriptions.GroupBy(row => row.MonsterId).First(rows => rows.Count() > 1).ToList();
        var monster = tiers[0].MonsterId;
        var kills = 0;
        foreach (var tier in tiers)
        {
            // Thresholds of 10 and 20, for example, need 10 and then 30 kills. The claim with one
            // kill less also shows that the tier before is not paid again.
            kills += tier.Threshold;
            bench.Player.Bestiary.Kills[monster] = kills - 1;
            Assert.False(Claim().Success);

            bench.Player.Bestiary.Kills[monster] = kills;
            var owned = bench.Player.Wallet.Owned((CurrencyType)tier.RewardCurrencyTypeId);
            Assert.True(Claim().Success);
            Assert.Equal(owned + tier.Reward, bench.Player.Wallet.Owned((CurrencyType)tier.RewardCurrencyTypeId));
        }

        bench.Player.Bestiary.Kills[monster] = 100_000;
        Assert.False(Claim().Success);

        ClaimMonsterKnowledgeRewardResponse Claim() =>
            bench.Do<ClaimMonsterKnowledgeRewardResponse>(new ClaimMonsterKnowledgeRewardRequest(monster));
    }
}
