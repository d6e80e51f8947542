/*
 * Uses two summoning scrolls, checks where the monsters of the first one stand, and adds
 * experience until aura monsters appear. Then it restarts the game and expects the same summoned
 * monsters and amounts of scrolls. Use returns only the monsters that have come since its call.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Tests.Server;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

public sealed class SummoningTests
{
    [Fact]
    public void Scrolls_and_aura_summon_monsters_on_free_ground()
    {
        // Three of scroll 2 and two of scroll 3; after one use of each, Scrolls must give (2, 1).
        using var content = new EditedContent().StartWith((ItemTypeIds.SummoningScroll, 2, 3), (ItemTypeIds.SummoningScroll, 3, 2));
        using var game = new WholeGame(isDeveloper: true, contentFolder: content.Folder);
        game.Play();
        game.Until(() => game.Get<Walker>().IsTerrainReady);

        var first = Use(2);
        Assert.InRange(first.Count, 4, 8);
        Assert.All(first, monster =>
        {
            Assert.InRange(Vector3.Distance(monster.Position, game.AvatarPosition), 10, 63.5f);
            Assert.False(game.Get<Walker>().IsBlocked(game.Get<LocationModule>().WorldSpaceToCoords(monster.Position)));
            // The monster is within 12 m of its own position, so a single match means that no
            // other one is near.
            Assert.Single(game.Pois<MonsterInstance>(), other => other.IsWithin(12, monster.Position));
            Assert.DoesNotContain(game.Pois<QuestPoiInstance>(),
                point => point.HasFigure && point.IsWithin(QuestClearance.Distance, monster.Position));
        });

        game.Get<PlayerCommands>().AddXp(1000);
        game.Until(() => game.Pois<AuraMonsterInstance>().Any());
        Use(3);
        var summoned = game.Pois<SummonedMonsterInstance>().Select(monster => monster.Id).Order().ToList();
        Assert.Equal((2, 1), Scrolls());

        game.StartAgain();
        game.Play();
        game.Until(() => game.Pois<SummonedMonsterInstance>().Select(monster => monster.Id).Order().SequenceEqual(summoned));
        Assert.Equal((2, 1), Scrolls());

        (int, int) Scrolls() => (Amount(2), Amount(3));

        int Amount(int scroll) => game.Get<IPlayerInventory>().GetItemAmount(ItemTypeIds.SummoningScroll, scroll);

        List<SummonedMonsterInstance> Use(int scroll)
        {
            // The list is a snapshot. A lazy query would run again at each use and never differ
            // from the current monsters.
            var before = game.Pois<SummonedMonsterInstance>().ToList();
            game.Get<IPoiModule>().UseSummoningScroll(game.Get<Catalogues>().SummoningScrolls.Get(scroll));
            game.Until(() => game.Pois<SummonedMonsterInstance>().Count() > before.Count);
            return [.. game.Pois<SummonedMonsterInstance>().Except(before)];
        }
    }
}
