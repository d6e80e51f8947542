namespace MorvaneWorld.Content.People;

/// <summary>Clothes and hands for one body shape.</summary>
internal sealed record Outfit(Action<Garments> Dress, Physique Physique)
{
    public OutlinedMesh Shape(bool isCoarse)
    {
        var builder = ShapeBuilder.ForBody(isCoarse);
        Dress(new(builder, new(Physique)));
        return builder.Build("Outfit");
    }
}
