using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Dialogues;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>Builds complete people: a skeleton with a head and an outfit. They stand at their origin and face +z.</summary>
public static class PersonTemplate
{
    /// <summary>Offset of a rider's origin from the horse's bone "spine".</summary>
    public static readonly Vector3 Seat = new(0, 0.36f - 0.96f, 0.10f);

    /// <summary>
    /// A character with an animator and <see cref="PersonGestures"/> on the root and a <see cref="PersonFace"/> below it. Generating the
    /// meshes is slow and can be done on any thread; the template is fast.
    /// </summary>
    public static Template Of(CastMember member)
    {
        Template head = PersonParts.Head(member.Head, isCoarse: false), clothes = PersonParts.Clothes(member.Outfit, false, member.Head.Skin);
        var plan = PersonPlan.Talker(member.Stance, member.Taunt, member.Outfit.Physique);
        return () =>
        {
            var person = Assemble(member.Slug, head, clothes);
            person.Transform.LocalScale = new(member.Scale);
            person.Find(PersonFace.HeadBone)!.Transform.LocalScale = new(member.HeadScale);
            person.Add(new PersonGestures(person.Add(new Animator(plan))));
            return person;
        };
    }

    /// <summary>
    /// Creates a person with the player's heads and armours and the avatar's animator. Missing meshes are generated synchronously.
    /// </summary>
    public static SceneObject Build(string head, string armor, string? sword, Gender gender, bool coarse = false)
    {
        var plan = PlayerHeads.Find(head, gender);
        var person = Assemble("Person", PersonParts.Head(plan, coarse), PersonParts.Clothes(Armors.Find(armor, gender), coarse, plan.Skin));
        if (sword is not null)
            CarrySword(sword, person, coarse);
        person.Add(new Animator(PersonPlan.Avatar(gender)));
        return person;
    }

    /// <summary>Places a person created by <see cref="Build"/> on a horse.</summary>
    public static void Mount(SceneObject person, SceneObject horse)
    {
        person.Transform.SetParent(horse.Find("spine")!.Transform, keepWorldPose: false);
        person.Transform.LocalPosition = Seat;
        person.Require<Animator>().Play("LocomotionHorse");
        person.Require<Animator>().SetFloat("Speed", horse.Require<Animator>().GetFloat("Speed"));
    }

    /// <summary>Binds a head or clothes to an existing skeleton.</summary>
    internal static SceneObject Wear(SceneObject skeleton, SceneObject part)
    {
        part.Transform.SetParent(skeleton.Transform, keepWorldPose: false);
        Stitches.AddLimb(skeleton, part);
        return part;
    }

    private static SceneObject Assemble(string name, Template head, Template clothes)
    {
        var person = new SceneObject(name);
        CreatureTemplate.BuildSkeleton(HumanSkeleton.Body, person);
        Wear(person, head());
        Wear(person, clothes());
        return person;
    }

    private static void CarrySword(string sword, SceneObject person, bool coarse)
    {
        var made = CreatureTemplate.BuildRigid(sword, coarse);
        Scabbard.PutOn(made, CreatureLibrary.Mesh(sword, coarse: coarse));
        made.Transform.SetParent(person.Find("chest")!.Transform, keepWorldPose: false);
        made.Transform.LocalPosition = SwordOnBack.Over(person.Find("Clothes")!.Require<SkinnedMeshRenderer>().Mesh!);
        made.Transform.LocalRotation = SwordOnBack.Turn;
    }
}
