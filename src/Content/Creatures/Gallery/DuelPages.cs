/*
 * Stages one monster per page as a fight would show it. Open builds the place, the monster and a
 * sword rig under the fight camera, then puts a Performer on the rig. Its endless routine fires
 * triggers on both animators and fades shader properties of the monster's skin through Change.
 * Wounds are not part of that routine: an animation event of the swing calls Hit, so they follow
 * the timing of the blade.
 */
using System.Collections;
using MorvaneWorld.Content.Combat;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Shows each monster as in a fight, but without fight logic: attacks, hits, burning, curse, death and dissolving.</summary>
public sealed class DuelPages : GalleryEntry
{
    private sealed record Duel(string Monster, string Place, TimeOfDay Time, string Sword, SelWeather Weather = SelWeather.Default);

    private static readonly Duel[] Duels =
    [
        new("ditch_hound", "meadow", TimeOfDay.Sunrise, "plain_answer"),
        new("loomspinner", "forest", TimeOfDay.Day, "widows_thread"),
        new("gravegnaw", "street", TimeOfDay.Night, "second_opinion"),
        new("bridge_lout", "crossroads", TimeOfDay.Sunset, "tax_season"),
        new("sexton_maw", "churchyard", TimeOfDay.Night, "moth_and_candle"),
        new("gutterdrake", "shore", TimeOfDay.Day, "butchers_bill"),
        new("toll_keeper", "street", TimeOfDay.Sunset, "quiet_hour"),
        new("mossjaw", "forest", TimeOfDay.Day, "long_goodbye"),
        new("thornback_sow", "meadow", TimeOfDay.Day, "butchers_bill", SelWeather.Clouds),
        new("rain_widow", "shore", TimeOfDay.Night, "widows_thread", SelWeather.RainHeavy),
        new("pale_tenant", "churchyard", TimeOfDay.Sunset, "moth_and_candle", SelWeather.Atmosphere),
        new("kilnback", "crossroads", TimeOfDay.Day, "tax_season", SelWeather.Snow),
        new("cellar_clicker", "forest", TimeOfDay.Night, "plain_answer"),
        new("bellwretch", "churchyard", TimeOfDay.Day, "second_opinion", SelWeather.Thunderstorm),
        new("grandfather_hill", "meadow", TimeOfDay.Sunset, "long_goodbye"),
    ];

    private readonly Duel duel;

    public DuelPages() : this(Duels[0])
    {
    }

    private DuelPages(Duel duel) => this.duel = duel;

    public override string Name => $"duel-{duel.Monster}";

    public override string About => $"Attacks, burns and dissolves ({duel.Place})";

    protected override IEnumerable<GalleryEntry> Entries => Duels.Select(each => new DuelPages(each));

    public override void Open()
    {
        var look = Places.All[duel.Place].Copy().Require<PlaceLook>();
        look.Set(duel.Time, duel.Weather);
        var monster = CreatureTemplate.Build(duel.Monster);
        // The framing is computed for the view of Framing.CreateCamera, which carries the sword
        // rig below, so the two have to stay together.
        Framing.Of(duel.Monster).Apply(monster.Transform);
        look.ShadowTarget = monster.Transform;
        GhostEffects.AddTo(monster, duel.Monster);

        var rig = SwordRig.Template.Copy(Framing.CreateCamera().Transform);
        CreatureTemplate.BuildRigid($"sword_{duel.Sword}").Transform.SetParent(rig.Find(SwordRig.BladeNode)!.Transform, keepWorldPose: false);
        // The Performer sits on the rig to receive the swing's events and to find the blade's
        // animator there. The monster's animator and skin have to be passed in.
        rig.Add(new Performer(monster.Require<Animator>(), monster.GetComponentInChildren<SkinnedMeshRenderer>()!));
    }

    private sealed class Performer(Animator monster, Renderer skin) : Component
    {
        private static readonly string[] Wounds = ["wounded_up", "wounded_down", "wounded_left", "wounded_right"];
        private static readonly int Burning = ShaderProperty.Id("_Burning");

        /// <summary>Animation event of the swing.</summary>
        public void Hit(int direction)
        {
            // MonsterPlan creates this layer with weight 0, so the wound would stay invisible
            // without this. The weight can remain at 1, because the layer returns to "Unhurt",
            // which has no clip.
            monster.SetLayerWeight(monster.GetLayerIndex("Wounded"), 1);
            // Directions count from 1: 1 is "wounded_up" and 4 is "wounded_right". Other values
            // throw.
            monster.SetTrigger(Wounds[direction - 1]);
            StartRoutine(Change(ShaderHashes.EmissiveBlink, 5, 0, 0.25f));
        }

        protected override void OnStarted() => StartRoutine(Perform());

        private IEnumerator Perform()
        {
            var blade = Object.Require<Animator>();
            while (true)
            {
                // The seconds are waited before the trigger, so they give the previous action time
                // to play: "Right" comes 2 seconds after "heavy_attack", and "Left" 0.9 seconds
                // after "Right".
                foreach (var (actor, trigger, seconds) in new[]
                {
                    (monster, "attack", 2f), (monster, "heavy_attack", 2), (blade, "Right", 2), (blade, "Left", 0.9f), (blade, "Down", 0.9f),
                    (blade, "Up", 0.9f),
                })
                {
                    yield return Wait.Seconds(seconds);
                    actor.SetTrigger(trigger);
                }

                // Each effect takes 3.8 seconds: a pause of 1, a rise of 0.4, a hold of 2 and a
                // fall of 0.4.
                foreach (var effect in (int[])[Burning, ShaderHashes.DiffuseBlendAmount])
                {
                    yield return Wait.Seconds(1);
                    yield return Change(effect, 0, 1, 0.4f);
                    yield return Wait.Seconds(2);
                    yield return Change(effect, 1, 0, 0.4f);
                }

                // The "death" state has no transition back, so the monster stays down while it
                // dissolves.
                monster.SetTrigger("death");
                yield return Wait.Seconds(2);
                yield return Change(ShaderHashes.Amount, 0, 1, 2);
                // Leaves "death" while the dissolve is at its full value, before the monster fades
                // in again. MonsterLook reopens the eyes once the state has changed.
                monster.Play("idle");
                yield return Change(ShaderHashes.Amount, 1, 0, 1);
            }
        }

        private IEnumerator Change(int property, float from, float to, float seconds)
        {
            for (float passed = 0; passed < seconds; passed += Host.Current.Clock.FrameTime)
            {
                skin.Material.SetFloat(property, float.Lerp(from, to, passed / seconds));
                yield return null;
            }

            // The loop ends before it writes the final value: a ramp from 0 to 1 over 1 second
            // with frames of 0.25 writes 0, 0.25, 0.5 and 0.75. This line adds the exact 1.
            skin.Material.SetFloat(property, to);
        }
    }
}
