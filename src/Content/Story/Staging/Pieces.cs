using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Content.Story;

/// <summary>Who can stand in a comic picture or an investigation; import with <c>using static</c>. <see cref="Things"/> has the objects.</summary>
public static class Pieces
{
    public static Piece Person(CastMember member) => new(() => PersonTemplate.Of(member));

    /// <param name="slug">A monster of the catalogue, or "horse".</param>
    public static Piece Monster(string slug) => new(() =>
    {
        CreatureTemplate.Prepare(slug);
        return CreatureTemplate.Of(slug);
    });

    /// <summary>Somebody with a sword on their back. They do not have the player's face: show them from behind or from afar.</summary>
    public static Piece Hunter(string? armor = null, Gender gender = Gender.Male) =>
        new(() => () => PersonTemplate.Build(PlayerHeads.Slugs.First(), armor ?? Armors.Slugs.First(), "sword_plain_answer", gender));

    /// <summary>A rigid thing, shaped in millimetres around its foot.</summary>
    internal static Piece Thing(Action<Tailor> shape) => new(() =>
    {
        var tailor = Tailor.ForBody(isCoarse: false);
        shape(tailor);
        var mesh = tailor.Build("Thing");
        return () => new SceneObject("Thing").Add(PersonParts.Rigid(mesh)).Object;
    });
}
