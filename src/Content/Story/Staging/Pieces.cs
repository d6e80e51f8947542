using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Story;

/// <summary>
/// Creates people and monsters for comics and investigations, for <c>using static</c>. <see cref="SceneProps"/> contains the objects.
/// </summary>
public static class Pieces
{
    public static Piece Person(CastMember member) => new(() => PersonTemplate.Of(member));

    /// <param name="slug">The slug of a monster in the catalogue, or "horse".</param>
    public static Piece Monster(string slug) => new(() =>
    {
        CreatureTemplate.Prepare(slug);
        return CreatureTemplate.Of(slug);
    });

    /// <summary>A person with a sword on their back. They do not look like the player.</summary>
    public static Piece Hunter(string? armor = null, Gender gender = Gender.Male) =>
        new(() => () => PersonTemplate.Build(PlayerHeads.Slugs.First(), armor ?? Armors.Slugs.First(), "sword_plain_answer", gender));

    /// <summary>The player, with their head. In a zooming comic they must be in front, because only that picture is drawn for each player.</summary>
    /// <param name="armor">What they wear; by default, what the player has equipped.</param>
    public static Piece Hero(string? armor = null) => Hunter(armor) with
    {
        PrepareAs = look => () => PersonTemplate.Build(
            Known(look.Head, PlayerHeads.Slugs), armor ?? Known(look.Armor, Armors.Slugs), "sword_plain_answer", look.Gender),
    };

    /// <summary>Creates a rigid object. Lengths are in millimetres relative to its base.</summary>
    internal static Piece Thing(Action<ShapeBuilder> shape) => new(() =>
    {
        var builder = ShapeBuilder.ForBody(isCoarse: false);
        shape(builder);
        var mesh = builder.Build("Thing");
        return () => new SceneObject("Thing").Add(PersonParts.Rigid(mesh)).Object;
    });

    private static string Known(string slug, IEnumerable<string> all) => all.Contains(slug) ? slug : all.First();
}
