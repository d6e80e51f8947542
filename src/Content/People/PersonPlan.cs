using System.Collections.Concurrent;
using System.Text.Json;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Creatures.Moving;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>The animator state machines of people. Walking and running depend on the parameter "Speed", in metres per second.</summary>
public static class PersonPlan
{
    private static readonly ConcurrentDictionary<float, CreatureClips> ClipsByBelly = new();

    /// <summary>
    /// The avatar on foot and on horseback, getting up after a lost fight, and posing while "PreventSwitching" is set. Heads and clothes
    /// can add clips in the layers "Armor" and "Head".
    /// </summary>
    /// <param name="onMap">Whether they are larger than life, but no faster.</param>
    public static AnimatorPlan Avatar(bool onMap = false)
    {
        var gait = onMap ? "map_" : "";
        var clips = Clips(belly: 0);
        var plan = new AnimatorPlan().Float("Speed").Bool("PreventSwitching").Trigger("StandUp", "Instant");
        var layer = plan.Layer("Base");
        var onFoot = layer.Blend("LocomotionHuman", "Speed",
            (0, Base("Idle", "idle")), (1.4f, Base("Walking", gait + "walk")),
            (3, Base("Run", gait + "run")), (6, Base("Sprint", gait + "sprint")));
        var riding = layer.Blend("LocomotionHorse", "Speed", (0, clips["ride_idle"]), (4, clips["ride"]));
        HaltIn(layer.State("Customization", Base("Customization", "show")), onFoot);
        // Pictures in the UI show the avatar without the horse, so a rider uses the normal pose.
        HaltIn(layer.State("HaltedOnHorse", clips["show"]), riding);
        layer.State("StandUp", Base("StandUp", "stand_up")).Then("LocomotionHuman", 0.25f);
        layer.Any("StandUp", 0, "StandUp");
        foreach (var part in (string[])["Armor", "Head"])
            plan.Layer(part, 0).Blend("Locomotion", "Speed",
                (0, new($"{part}Idle", 1, true)), (1.4f, new($"{part}Walking", 1, true)),
                (3, new($"{part}Run", 1, true)), (6, new($"{part}Sprint", 1, true)));
        return plan;

        // Parts replace clips whose name contains theirs.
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

        static void HaltIn(AnimatorState halted, AnimatorState moving)
        {
            moving.To(halted.Name, 0.25f, "PreventSwitching").To(moving.Name, 0, "Instant");
            halted.To(moving.Name, 0, When.Not("PreventSwitching"), "Instant").To(moving.Name, 0.25f, When.Not("PreventSwitching"));
        }
    }

    /// <summary>An idle animation with the layers that <see cref="PersonGestures"/> uses.</summary>
    internal static AnimatorPlan Talker(string stance, Gesture taunt, float belly)
    {
        var clips = Clips(belly);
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

    private static CreatureClips Clips(float belly) => ClipsByBelly.GetOrAdd(belly, static millimetres =>
    {
        var human = HumanSkeleton.Body;
        var body = new Body { Name = human.Name, Skeleton = human.Skeleton, Girth = millimetres / 1000 };
        body.Parts.AddRange(human.Parts);
        return new(body);
    });
}
