using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// How the player's avatar moves on the map: on foot or on horseback by "Speed", and getting up after a lost fight. Heads
/// and clothes may bring movements of their own in the layers "Armor" and "Head".
/// </summary>
public static class PersonPlan
{
    public static AnimatorPlan Of(CreatureClips clips)
    {
        var plan = new AnimatorPlan().Float("Speed").Bool("PreventSwitching").Trigger("StandUp", "Instant");
        var layer = plan.Layer("Base");
        layer.Blend("LocomotionHuman", "Speed", Renamed("Idle", 0, "idle"), Renamed("Walking", 1.4f, "walk"), Renamed("Run", 3, "run"), Renamed("Sprint", 6, "sprint"));
        layer.Blend("LocomotionHorse", "Speed", (0, clips["ride_idle"]), (4, clips["ride"]));
        layer.State("StandUp", Renamed("StandUp", 0, "stand_up").Clip).Then("LocomotionHuman", 0.25f);
        layer.State("Customization", Renamed("Customization", 0, "show").Clip);
        layer.Any("StandUp", 0, "StandUp");
        foreach (var part in (string[])["Armor", "Head"])
            plan.Layer(part, 0).Blend("Locomotion", "Speed", (0, new($"{part}Idle", 1, true)), (1.4f, new($"{part}Walking", 1, true)), (3, new($"{part}Run", 1, true)), (6, new($"{part}Sprint", 1, true)));
        return plan;

        // Parts replace clips by the words in their names.
        (float At, Clip Clip) Renamed(string name, float at, string movement)
        {
            var known = clips[movement];
            var clip = new Clip("Base" + name, known.Length, known.Loops);
            foreach (var motion in known.Motions)
                clip.Add(motion);
            return (at, clip);
        }
    }
}
