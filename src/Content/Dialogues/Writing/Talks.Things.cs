using MorvaneWorld.Dialogues;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Props, spawned things, and hands and feet that go somewhere. Places are metres: x to the character's right, z ahead.</summary>
public static partial class Talks
{
    private const float ReachSeconds = 0.45f;

    /// <summary>Lowers the hand; the prop is gone when it is down.</summary>
    public static Cue PutsAway => new(PutAway, PersonGestures.FadeSeconds);

    /// <summary>Takes "ledger", "letter", "lantern", "flute" or "coin" into the left hand, and keeps it over the following lines.</summary>
    public static Cue Holds(string prop)
    {
        var hold = DialogProps.HoldOf(prop);
        return new(take =>
        {
            take.Add(new ReturnPropClip(prop));
            foreach (var slug in DialogProps.Slugs)
                take.Add(new TogglePropClip(slug, slug == prop));
            take.Add(new HoldClip(hold));
        });
    }

    /// <summary>Holds a prop up for this line only.</summary>
    public static Cue Shows(string prop)
    {
        var hold = DialogProps.HoldOf(prop);
        return new(take =>
        {
            take.Add(new HoldClip(hold));
            take.Add(new ReturnPropClip(prop));
            take.Add(new ShowPropClip(prop) { Length = take.Rest });
            take.Add(new HoldClip(Hold.Nothing), take.Rest - PersonGestures.FadeSeconds);
        }, Seconds: 1.5f);
    }

    /// <summary>The held prop stays where it is, but now hangs on a part of something else: a bone, or an object that was placed.</summary>
    /// <param name="owner">A character's slug, or the name of a thing.</param>
    public static Cue Leaves(string prop, string owner, string part) =>
        Cue.Of(new ChangePropParentClip(prop, new(owner, part))) + new Cue(take => take.Add(new HoldClip(Hold.Nothing), 0.1f));

    /// <summary>Hangs a thing on a bone until <see cref="Removes"/>. One for each line and character.</summary>
    /// <param name="animation">Loops on the thing's animator while the line lasts.</param>
    public static Cue Spawns(NamedTemplate thing, string bone, Vector3 offset = default, Clip? animation = null) => new(take =>
    {
        take.Add(new Spawn(thing, bone, new() { Position = offset }));
        if (animation is not null)
            take.Add(new PlayAnimation(animation) { Length = take.Rest });
        take.Add(new RefreshShadowEvent());
    });

    public static Cue Removes(NamedTemplate thing) => Cue.Of(new DetachObjectPrefab(thing)) + Cue.Of(new RefreshShadowEvent());

    /// <summary>Puts a hand or a foot on a point, measured from between the feet of an adult. A hand sways with the chest.</summary>
    public static Cue Reaches(Limb limb, Vector3 point) => new(take =>
    {
        take.Add(new Attach(IKReferences.TargetOf(limb)));
        Pull(take, limb, point);
    }, Seconds: 3 * ReachSeconds);

    /// <summary>Like <see cref="Reaches"/>, but the hand stays put while the body moves: on a wall, a stick, a table.</summary>
    public static Cue Leans(Limb limb, Vector3 point) => new(take =>
    {
        take.Add(new Detach(IKReferences.TargetOf(limb)) { Length = take.Rest });
        Pull(take, limb, point);
    }, Seconds: 3 * ReachSeconds);

    /// <summary>Puts a wrist or an ankle beside a bone or a spawned thing's part, and follows it.</summary>
    public static Cue Touches(Limb limb, string part, Vector3 offset = default) => new(take =>
    {
        take.Add(new AttachToAnother(IKReferences.TargetOf(limb), part));
        take.Add(new ResetTransform(IKReferences.TargetOf(limb)));
        Pull(take, limb, offset);
        take.Add(new Attach(IKReferences.TargetOf(limb)), take.Rest);
    }, Seconds: 3 * ReachSeconds);

    private static void Pull(Take take, Limb limb, Vector3 point)
    {
        take.Add(new Move(IKReferences.TargetOf(limb), point) { Length = take.Rest, BlendIn = 0, BlendOut = 0 });
        take.Add(
            new IKPropertiesClip((limb, new(Position: 1, Goal: 1))) { Length = take.Rest, BlendIn = ReachSeconds, BlendOut = ReachSeconds });
    }

    private static void PutAway(Take take)
    {
        take.Add(new HoldClip(Hold.Nothing));
        foreach (var slug in DialogProps.Slugs)
            take.Add(new TogglePropClip(slug, false), PersonGestures.FadeSeconds);
    }
}
