using System.Collections.Concurrent;
using System.Text.Json;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>The animator state machines of people. Walking and running depend on the parameter "Speed", in metres per second.</summary>
public static class PersonPlan
{
    private static readonly ConcurrentDictionary<(Gender Gender, float Belly), CreatureClips> KnownClips = new();

    /// <summary>
    /// The avatar on foot and on horseback, getting up after a lost fight, and posing while "PreventSwitching" is set. Heads and clothes
    /// can add clips in the layers "Armor" and "Head".
    /// </summary>
    /// <param name="onMap">Whether they are larger than life, but no faster.</param>
    public static AnimatorPlan Avatar(Gender gender, bool onMap = false)
    {
        var clips = Clips(gender, belly: 0);
        var own = AvatarClips(gender, onMap);
        var plan = new AnimatorPlan().Float("Speed").Bool("PreventSwitching").Trigger("StandUp", "Instant");
        var layer = plan.Layer("Base");
        var onFoot = layer.Blend("LocomotionHuman", "Speed",
            (0, own["BaseIdle"]), (1.4f, own["BaseWalking"]), (3, own["BaseRun"]), (6, own["BaseSprint"]));
        var riding = layer.Blend("LocomotionHorse", "Speed", (0, clips["ride_idle"]), (4, clips["ride"]));
        HaltIn(layer.State("Customization", own["BaseCustomization"]), onFoot);
        // Pictures in the UI show the avatar without the horse, so a rider uses the normal pose.
        HaltIn(layer.State("HaltedOnHorse", own["BaseCustomization"]), riding);
        layer.State("StandUp", own["BaseStandUp"]).Then("LocomotionHuman", 0.25f);
        layer.Any("StandUp", 0, "StandUp");
        foreach (var part in (string[])["Armor", "Head"])
            plan.Layer(part, 0).Blend("Locomotion", "Speed",
                (0, new($"{part}Idle", 1, true)), (1.4f, new($"{part}Walking", 1, true)),
                (3, new($"{part}Run", 1, true)), (6, new($"{part}Sprint", 1, true)));
        return plan;

        static void HaltIn(AnimatorState halted, AnimatorState moving)
        {
            moving.To(halted.Name, 0.25f, "PreventSwitching").To(moving.Name, 0, "Instant");
            halted.To(moving.Name, 0, When.Not("PreventSwitching"), "Instant").To(moving.Name, 0.25f, When.Not("PreventSwitching"));
        }
    }

    /// <summary>The clips of the avatar that its gender can replace, by name. Parts replace clips whose name contains theirs.</summary>
    public static IReadOnlyDictionary<string, Clip> AvatarClips(Gender gender, bool onMap)
    {
        var clips = Clips(gender, belly: 0);
        var gait = onMap ? "map_" : "";
        return new[]
        {
            Base("Idle", "idle"), Base("Walking", gait + "walk"), Base("Run", gait + "run"), Base("Sprint", gait + "sprint"),
            Base("Customization", "show"), Base("StandUp", "stand_up"),
        }.ToDictionary(clip => clip.Name);

        Clip Base(string name, string movement)
        {
            var known = clips[movement];
            var clip = new Clip("Base" + name, known.Length, known.Loops);
            foreach (var motion in known.Motions)
                clip.Add(motion);
            foreach (var (time, method, argument) in known.Events)
                clip.Call(time, method, argument);
            return clip;
        }
    }

    /// <summary>An idle animation with the layers that <see cref="PersonGestures"/> uses.</summary>
    internal static AnimatorPlan Talker(string stance, Gesture taunt, Physique physique)
    {
        var clips = Clips(physique.IsFemale ? Gender.Female : Gender.Male, physique.Belly);
        var plan = new AnimatorPlan().Float("Speed").Trigger("taunt");
        plan.Layer("Base").Blend("Locomotion", "Speed", (0, clips[stance]), (1.4f, clips["walk"]), (3, clips["run"]));
        var gestures = plan.Layer(PersonGestures.GestureLayer);
        gestures.State(PersonGestures.RestState);
        foreach (var gesture in Enum.GetValues<Gesture>())
        {
            var clip = clips[MovementOf(gesture)];
            var fadeOutAt = 1 - PersonGestures.FadeSeconds / 2 / clip.Length;
            gestures.State(gesture.ToString(), clip).Then(PersonGestures.RestState, PersonGestures.FadeSeconds, fadeOutAt);
        }

        gestures.Any(taunt.ToString(), PersonGestures.FadeSeconds, "taunt");
        var holds = plan.Layer(PersonGestures.HoldLayer);
        foreach (var hold in Enum.GetValues<Hold>())
            holds.State(hold.ToString(), hold == Hold.Nothing ? null : clips[MovementOf(hold)]);
        return plan;
    }

    internal static string MovementOf(Hold hold) => "hold_" + SnakeCase(hold);

    private static string MovementOf(Gesture gesture) => SnakeCase(gesture);

    private static string SnakeCase(Enum value) => JsonNamingPolicy.SnakeCaseLower.ConvertName(value.ToString());

    private static CreatureClips Clips(Gender gender, float belly) => KnownClips.GetOrAdd((gender, belly), static key =>
    {
        var human = HumanSkeleton.Body;
        var skeleton = key.Gender == Gender.Female ? human.Skeleton + "+woman" : human.Skeleton;
        var body = new Body { Name = human.Name, Skeleton = skeleton, Girth = key.Belly / 1000 };
        body.Parts.AddRange(human.Parts);
        return new(body);
    });
}
