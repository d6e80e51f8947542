using MorvaneWorld.Content.Character;
using MorvaneWorld.Content.Creatures.Moving;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// Builds people: one skeleton, and head, clothes and sword as parts of their own that hang on its bones. The parts are
/// tables like those of monsters; head and clothes come in a male and a female cut.
/// </summary>
public static class PersonTemplate
{
    private static readonly Lazy<CreatureClips> HumanClips = new(() => new(Dressed()));

    /// <summary>Above the right shoulder, seen from the chest; the blade crosses the back to the left hip.</summary>
    public static readonly Vector3 GripOnBack = new(0.19f, 0.30f, -0.20f);

    public static readonly Quaternion SwordOnBack = Rotation.Euler(4, 0, 180 - 32);

    public static CreatureClips Clips => HumanClips.Value;

    /// <summary>A whole person who stands, walks and runs by the parameter "Speed".</summary>
    public static SceneObject Build(string head, string armor, string? sword, string variant, bool coarse = false)
    {
        var person = new SceneObject("Person");
        CreatureTemplate.BuildSkeleton(CreatureLibrary.Find("human"), person);
        Dress(head, variant, person, coarse);
        Dress(armor, variant, person, coarse);
        if (sword is not null)
            CarrySword(sword, person, coarse);
        person.Add(new Animator(PersonPlan.Of(Clips)));
        return person;
    }

    /// <summary>Hangs a head or clothes on a skeleton that exists already.</summary>
    public static SkinnedMeshRenderer Dress(string part, string variant, SceneObject person, bool coarse = false)
    {
        var renderer = new SceneObject(part, person).Add(new SkinnedMeshRenderer { SharedMaterial = CreatureTemplate.MaterialOf(CreatureLibrary.Find(part, variant)) });
        renderer.Bind(CreatureLibrary.Mesh(part, variant, coarse), person.Transform);
        return renderer;
    }

    /// <summary>Puts a person on a horse's back; the legs find the stirrups by themselves.</summary>
    public static void Mount(SceneObject person, SceneObject horse)
    {
        person.Transform.SetParent(horse.Find("spine")!.Transform, keepWorldPose: false);
        person.Transform.LocalPosition = new(0, 0.36f - 0.96f, 0.10f);
        person.Require<Animator>().Play("LocomotionHorse");
        person.Require<Animator>().SetFloat("Speed", horse.Require<Animator>().GetFloat("Speed"));
    }

    /// <summary>A blade by itself, its grip at the origin, its point up.</summary>
    public static SceneObject BuildSword(string sword, bool coarse = false) => CreatureTemplate.BuildRigid(sword, coarse);

    /// <summary>A person with all that may hang on one: capes and coat tails move along with their wearer.</summary>
    private static Body Dressed()
    {
        var human = CreatureLibrary.Find("human");
        var dressed = new Body { Name = "dressed", Skeleton = human.Skeleton, Size = human.Size, Stance = human.Stance };
        dressed.Parts.AddRange(human.Parts);
        foreach (var clothes in CreatureLibrary.Appearances.Where(name => name.StartsWith("armor_", StringComparison.Ordinal)))
            dressed.Parts.AddRange(CreatureLibrary.Find(clothes, "male").Parts.Where(part => part.Bone is { } bone && !dressed.Parts.Exists(known => known.Bone == bone)));
        return dressed;
    }

    /// <summary>On the back, grip above the right shoulder.</summary>
    private static void CarrySword(string sword, SceneObject person, bool coarse)
    {
        var made = BuildSword(sword, coarse);
        Scabbard.PutOn(made, CreatureLibrary.Mesh(sword, coarse: coarse));
        made.Transform.SetParent(person.Find("chest")!.Transform, keepWorldPose: false);
        made.Transform.LocalPosition = GripOnBack;
        made.Transform.LocalRotation = SwordOnBack;
    }
}
