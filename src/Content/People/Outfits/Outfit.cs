namespace MorvaneWorld.Content.People;

/// <summary>Clothes and hands for one body shape.</summary>
internal sealed record Outfit(Action<Garments> Dress, Physique Physique)
{
    public OutlinedMesh Shape(bool isCoarse)
    {
        var tailor = Tailor.ForBody(isCoarse);
        Dress(new(tailor, new(Physique)));
        return tailor.Build("Outfit");
    }
}
