using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// The first-person sword: an arm below the camera, animated by the fight's triggers. The parry pose moves the two outer nodes, so that it
/// does not interfere with swings.
/// </summary>
public static class SwordRig
{
    /// <summary>Name of the arm's body.</summary>
    public const string Arm = "sword_arm";

    public const string PositionNode = "ParryPosition";
    public const string RotationNode = "ParryRotation";
    public const string ScaledNode = "Node";

    /// <summary>Parent of the sword's model, with the grip at the origin and the tip upwards.</summary>
    public const string BladeNode = "Blade";

    /// <summary>Idle position of the hand relative to the camera, for a field of view of <see cref="Framing.FieldOfView"/>.</summary>
    public static readonly Vector3 Grip = new(0.215f, -0.49f, 0.92f);

    private static readonly Lazy<(CreatureClips Clips, AnimatorPlan Plan)> Moves = new(() =>
    {
        var clips = new CreatureClips(CreatureLibrary.Find(Arm));
        return (clips, PlanOf(clips));
    });

    public static readonly Template Template = () =>
    {
        var rig = new SceneObject("SwordRig");
        // The parry pose rotates the sword around the hand.
        var pivot = new SceneObject(RotationNode, new SceneObject(PositionNode, rig));
        pivot.Transform.LocalPosition = Grip;
        var node = new SceneObject(ScaledNode, pivot);
        var hand = new SceneObject("Hand", node);
        CreatureTemplate.BuildSkeleton(CreatureLibrary.Find(Arm), hand);
        _ = new SceneObject(BladeNode, node.Find("wrist")!);
        CreatureTemplate.AddSkin(Arm, hand).CastsShadow = false;
        rig.Add(new Animator(Moves.Value.Plan));
        rig.Add(new Forearm());
        return rig;
    };

    private static AnimatorPlan PlanOf(CreatureClips clips)
    {
        string[] swings = ["Up", "Down", "Left", "Right"];
        var plan = new AnimatorPlan().Trigger(swings)
            .Trigger("FinisherEntry", "Finisher", "FinisherFail", "Parry", "Deflect", "Win", "DownWin", "Lose").Bool("Lower");
        var layer = plan.Layer("Base");
        layer.State("Idle", clips["idle"]).To("Lowered", 0.3f, "Lower");
        layer.State("Lowered", clips["lowered"]).To("Idle", 0.25f, When.Not("Lower"));
        foreach (var swing in swings)
            Once(swing, clips[swing.ToLowerInvariant()], 0.07f);
        Once("Deflect", clips["deflect"], 0.05f);
        Once("Finisher", clips["finisher"], 0.06f);
        Once("FinisherFail", clips["finisher_fail"], 0.1f);
        Last("FinisherEntry", clips["finisher_entry"], 0.15f);
        Last("Win", clips["win"], 0.2f);
        Last("DownWin", clips["win"], 0.3f);
        Last("Lose", clips["lose"], 0.15f);

        var parry = plan.Layer("Parry");
        parry.State("Rest");
        parry.State("Parry", clips["parry"]).Then("Rest");
        parry.Any("Parry", 0, "Parry");
        return plan;

        void Once(string name, Clip clip, float fade)
        {
            layer.State(name, clip).Then("Idle", 0.1f);
            layer.Any(name, fade, name);
        }

        void Last(string name, Clip clip, float fade)
        {
            layer.State(name, clip);
            layer.Any(name, fade, name);
        }
    }

    /// <summary>Keeps the forearm connected to a fixed shoulder position when the hand moves.</summary>
    private sealed class Forearm : Component
    {
        private static readonly Vector3 Elbow = new(0.52f, -0.86f, 0.42f);

        private Transform forearm = null!;
        private Vector3 atRest;

        protected override void OnCreated()
        {
            forearm = Object.Find("forearm")!.Transform;
            var bone = CreatureLibrary.Find(Arm).Bones.Single(bone => bone.Name == "forearm");
            atRest = bone.Tail - bone.Head;
        }

        protected override void OnLateUpdate()
        {
            var wanted = Transform.ToWorld(Elbow) - forearm.Position;
            forearm.Rotation = Rotation.Look(wanted, Transform.Up) * Quaternion.Conjugate(Rotation.Look(atRest));
        }
    }
}
