/*
 * Sets the server's clock two days ahead and back again, and checks which monsters are present at
 * either time. A potion reveals a monster before the jump, and a scroll summons others after it.
 * Once the clock is back, the revealed monster must still be revealed and the summoned ones must
 * still be there.
 */
using MorvaneWorld.Poi;
using MorvaneWorld.Tests.Server;

namespace MorvaneWorld.Tests.Play;

public sealed class ClockTests
{
    /// <summary>The server's operator tries something out, or the computer had a wrong date for a while.</summary>
    [Fact]
    public void Map_shows_the_monsters_of_the_time_to_which_the_clock_is_set()
    {
        // One scroll and one potion are enough, as the test uses each once.
        using var content = new EditedContent().StartWith((ItemTypeIds.SummoningScroll, 2, 1), (ItemTypeIds.SensesPotions, 5001, 1));
        using var game = new WholeGame(contentFolder: content.Folder);
        game.Play();
        game.Signals.Fire(new TryDetectMonstersSignal(game.Get<Catalogues>().SensesPotions.Get(5001)));
        game.Until(() => Present().Any(monster => monster.Discovered));
        // The one that stays longest is chosen, so that it is still alive when the clock returns.
        var revealed = Present().Where(monster => monster.Discovered).MaxBy(monster => monster.DespawnTime)!.Id;

        SetClock(TimeSpan.FromHours(48));
        game.Until(() => Present().Any() && Present().All(monster => monster.Id != revealed));
        game.Get<IPoiModule>().UseSummoningScroll(game.Get<Catalogues>().SummoningScrolls.Get(2));
        game.Until(() => game.Pois<SummonedMonsterInstance>().Any());
        var summoned = game.Pois<SummonedMonsterInstance>().Select(monster => monster.Id).ToList();

        SetClock(TimeSpan.Zero);
        game.Until(() => Present().Any(monster => monster.Id == revealed && monster.Discovered));
        game.Until(() => Present().OfType<SummonedMonsterInstance>().Count() == summoned.Count);
        Assert.Equal(summoned, game.Pois<SummonedMonsterInstance>().Select(monster => monster.Id));

        // Judges by the synced time, so the answer changes with the clock even while an old
        // instance is still listed.
        IEnumerable<MonsterInstance> Present() =>
            game.Pois<MonsterInstance>().Where(monster => monster.IsAlive(game.Get<ISyncedTimeSource>().LinuxSeconds));

        void SetClock(TimeSpan offset)
        {
            var hasJumped = false;
            // Subscribed before the offset changes. Returning earlier would let the test look at
            // the monsters of the old time.
            using var subscription = game.Signals.Subscribe<ClockJumped>(() => hasJumped = true);
            game.Server.ClockOffset = offset;
            game.Until(() => hasJumped);
        }
    }
}
