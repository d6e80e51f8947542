using MorvaneWorld.Dialogues;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Cues for props, spawned objects and IK targets. Positions are in metres: x to the character's right, z ahead.</summary>
public static partial class Talks
{
    private const float ReachSeconds = 0.45f;

    /// <summary>Lowers the hand, and hides the prop afterwards.</summary>
    public static Cue PutsAway => new(PutAway, PersonGestures.FadeSeconds);

    /// <summary>
    /// Holds "ledger", "letter", "lantern", "flute", "coin", "loaf", "broom", "sword" or "silversword" in the left hand, also in the following
    /// lines.
    /// </summary>
    public static Cue Holds(string prop)
    {
        var hold = DialogProps.HoldOf(prop);
        return new(line =>
        {
            line.Add(new ReturnPropClip(prop));
            foreach (var slug in DialogProps.Slugs)
                line.Add(new TogglePropClip(slug, slug == prop));
            line.Add(new HoldClip(hold));
        });
    }

    /// <summary>Holds a prop only during this line.</summary>
    public static Cue Shows(string prop)
    {
        var hold = DialogProps.HoldOf(prop);
        return new(line =>
        {
            line.Add(new HoldClip(hold, afterwards: Hold.Nothing) { Length = line.Rest - PersonGestures.FadeSeconds });
            line.Add(new ReturnPropClip(prop));
            line.Add(new ShowPropClip(prop) { Length = line.Rest });
        }, Seconds: 1.5f);
    }

    /// <summary>Takes the flute from the lips. It stays in the left hand.</summary>
    public static Cue LowersFlute => Cue.Of(new HoldClip(Hold.LoweredFlute));

    /// <summary>Attaches the held prop to another object or bone. It stays where it is until it is held again.</summary>
    /// <param name="owner">The slug of a character, or the name of an object.</param>
    public static Cue Leaves(string prop, string owner, string part) =>
        Cue.Of(new ChangePropParentClip(prop, new(owner, part))) + new Cue(line => line.Add(new HoldClip(Hold.Nothing), 0.1f));

    /// <summary>Attaches an object to a bone until <see cref="Removes"/>. Limited to one per line and character.</summary>
    /// <param name="animation">An animation of the object that is repeated during the line.</param>
    public static Cue Spawns(NamedTemplate thing, string bone, Vector3 offset = default, Clip? animation = null) => new(line =>
    {
        line.Add(new Spawn(thing, bone, new() { Position = offset }));
        if (animation is not null)
            line.Add(new PlayAnimation(animation) { Length = line.Rest });
        line.Add(new RefreshShadowEvent());
    });

    public static Cue Removes(NamedTemplate thing) => Cue.Of(new DetachObjectPrefab(thing)) + Cue.Of(new RefreshShadowEvent());

    /// <summary>Moves a hand or foot to a point relative to the feet of an adult. Hands follow the movement of the chest.</summary>
    public static Cue Reaches(Limb limb, Vector3 point) => new(line =>
    {
        line.Add(new Attach(IKReferences.TargetOf(limb)));
        Pull(line, limb, point);
    }, Seconds: 3 * ReachSeconds);

    /// <summary>Like <see cref="Reaches"/>, but the hand does not follow the chest, for walls, sticks and tables.</summary>
    public static Cue Leans(Limb limb, Vector3 point) => new(line =>
    {
        line.Add(new Detach(IKReferences.TargetOf(limb)) { Length = line.Rest });
        Pull(line, limb, point);
    }, Seconds: 3 * ReachSeconds);

    /// <summary>Moves a wrist or ankle to a bone or a part of a spawned object, and follows it.</summary>
    public static Cue Touches(Limb limb, string part, Vector3 offset = default) => new(line =>
    {
        line.Add(new AttachToAnother(IKReferences.TargetOf(limb), part));
        line.Add(new ResetTransform(IKReferences.TargetOf(limb)));
        Pull(line, limb, offset);
        line.Add(new Attach(IKReferences.TargetOf(limb)), line.Rest);
    }, Seconds: 3 * ReachSeconds);

    private static void Pull(LineSequenceBuilder line, Limb limb, Vector3 point)
    {
        line.Add(new Move(IKReferences.TargetOf(limb), point) { Length = line.Rest, BlendIn = 0, BlendOut = 0 });
        line.Add(
            new IKPropertiesClip((limb, new(Position: 1, Goal: 1))) { Length = line.Rest, BlendIn = ReachSeconds, BlendOut = ReachSeconds });
    }

    private static void PutAway(LineSequenceBuilder line)
    {
        line.Add(new HoldClip(Hold.Nothing));
        foreach (var slug in DialogProps.Slugs)
            line.Add(new TogglePropClip(slug, false), PersonGestures.FadeSeconds);
    }
}
