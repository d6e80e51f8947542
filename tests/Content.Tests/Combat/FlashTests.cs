/*
 * Guards against flicker that could harm photosensitive players: it runs a stormy night fight with
 * constant swipes and bombs, notes when each light source starts to flash, and checks every window
 * of about a second over the sources combined.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Tests.Content.Combat;

public sealed class FlashTests
{
    [Fact]
    public void Quick_hits_bombs_and_lightning_together_cause_at_most_three_flashes_a_second()
    {
        // Health and bombs are raised far enough for the fight to go on through the 40 seconds.
        using var fight = new Sparring(
            new("gravegnaw") { Bomb = 1001, Bombs = 99, AdjustEnemy = enemy => enemy with { MaxHP = 99_999, StartHP = 99_999 } });
        Places.All["meadow"].Copy().Require<PlaceLook>().Set(TimeOfDay.Night, SelWeather.Thunderstorm);
        fight.Frame();
        var skin = fight.Enemy.GetGameObject().GetComponentsInChildren<SkinnedMeshRenderer>()
            .First(part => part.SharedMaterial.HasProperty(ShaderHashes.EmissiveBlink));
        // The sunlight before the swipes begin; a value more than a tenth above it counts as
        // lightning.
        var dark = Sunlight();
        var flashes = new Dictionary<string, List<double>> { ["monster"] = [], ["lightning"] = [], ["bomb"] = [] };
        var lit = new HashSet<string>();
        fight.Signals.Subscribe<OnBombExploded>(() => flashes["bomb"].Add(Now()));

        var left = false;
        while (Now() < 40)
        {
            left = !left;
            if (fight.Player.BombModule!.CooldownController.CanBeCasted())
                fight.Player.BombModule.RequestThrow();
            fight.Swipe(left ? SwipeDirection.Left : SwipeDirection.Right);
            for (var frame = 0; frame < 8; frame++)
            {
                fight.Frame();
                Notice("monster", skin.Material.GetFloat(ShaderHashes.EmissiveBlink) > 2);
                Notice("lightning", Sunlight() > dark * 1.1f);
            }
        }

        // Every source must have flashed repeatedly, or the limit would be met by a source that
        // never lit up.
        Assert.All(flashes, source => Assert.True(source.Value.Count > 2, source.Key));
        var all = flashes.Values.SelectMany(times => times).Order().ToList();
        // Less the length of a frame.
        Assert.All(all, start => Assert.InRange(all.Count(time => time >= start && time < start + 0.98), 1, 3));

        double Now() => fight.Host.Clock.RealTime;

        float Sunlight() => fight.Host.RenderScene.Globals.Get(ShaderProperty.Id("_PlaceSun")).X;

        // Notes only the change from dark to lit. A flash that stays bright for five frames is
        // counted once, and the source must go dark before it can count again.
        void Notice(string source, bool isLit)
        {
            if (!isLit)
                lit.Remove(source);
            else if (lit.Add(source))
                flashes[source].Add(Now());
        }
    }
}
