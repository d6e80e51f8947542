using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// The state machine of a monster's animator, on the map and in fights: "idle" as the base state, triggers for fight animations, and layers
/// for twitches.
/// </summary>
public static class MonsterPlan
{
    /// <summary>Named after the swipe direction on the screen: "left" moves the monster to its own right.</summary>
    private static readonly string[] Wounds = ["wounded_up", "wounded_down", "wounded_left", "wounded_right"];
    private static readonly string[] Twitches = ["up_pose", "down_pose", "left_pose", "right_pose"];

    public static AnimatorPlan Of(CreatureClips clips)
    {
        var plan = new AnimatorPlan()
            .Trigger("attack", "heavy_attack", "taunt", "interrupt", "knockout", "death").Trigger(Wounds)
            .Float("Speed").Float("IdleOffset");

        var layer = plan.Layer("Base");
        layer.State("idle", clips["idle"]).To("move", 0.25f, When.Above("Speed", 0.1f));
        layer.Blend("move", "Speed", (1.2f, clips["walk"]), (4, clips["run"])).To("idle", 0.25f, When.Below("Speed", 0.1f));
        foreach (var name in (string[])["attack", "heavy_attack", "taunt", "interrupt"])
        {
            layer.State(name, clips[name]).Then("idle", 0.18f);
            layer.Any(name, 0.12f, name);
        }

        layer.State("engage", clips["engage"]).Then("idle", 0.2f);
        foreach (var name in (string[])["knockout", "death"])
        {
            layer.State(name, clips[name]);
            layer.Any(name, 0.15f, name);
        }

        foreach (var name in Twitches)
            plan.Layer(name, 0).State(name, clips.Has(name) ? clips[name] : null);

        var wounded = plan.Layer("Wounded", 0);
        wounded.State("Unhurt");
        foreach (var name in Wounds)
        {
            wounded.State(name, clips[name]).Then("Unhurt", 0.15f);
            wounded.Any(name, 0.08f, name);
        }

        return plan;
    }
}
