/*
 * Builds the preview of an armour: clothes on a skeleton, with a wooden stand inside. The meshes
 * are made once in Of, and the returned template only assembles objects from them.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Character;

/// <summary>An armour on a wooden dummy, for its preview.</summary>
internal static class ArmorStand
{
    /// <summary>Generates the meshes, which is slow. Creating copies of the returned template is fast.</summary>
    public static Template Of(Outfit outfit)
    {
        var clothes = PersonParts.Clothes(outfit, isCoarse: false, SkinTone.Brown);
        var builder = ShapeBuilder.ForBody(isCoarse: false);
        var wood = Paint.Cloth("A87650");
        // The whole stand is bound to bone 0 with full weight, so it stays rigid.
        var rigid = BoneWeight.Single(0);
        // The profile rises by 70 from y = -70, so the top of the foot is at 0.
        builder.Turned(Paint.Cloth("5A3C28"), new(0, -70, 0), Vector3.UnitY, rigid, (0, 0), (420, 0), (420, 40), (390, 44), (380, 70), (0, 70));
        builder.Turned(wood, new(0, 1380, 0), Vector3.UnitY, rigid, (52, 0), (46, 170), (66, 185), (40, 200));
        builder.Ball(wood, new(0, 1670, 0), new(88, 115, 96), rigid);
        var stand = builder.Build("Armour stand");
        return () =>
        {
            var dummy = new SceneObject("Armour stand");
            // The skeleton comes first, because the clothes are put on the dummy that has it.
            CreatureTemplate.BuildSkeleton(HumanSkeleton.Body, dummy);
            PersonTemplate.Wear(dummy, clothes());
            new SceneObject("Stand", dummy).Add(PersonParts.Rigid(stand));
            return dummy;
        };
    }
}
