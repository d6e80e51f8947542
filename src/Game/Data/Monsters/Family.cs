/*
 * Pairs a family's name with an id that `LoadMonsters` casts directly from catalogue rows, so the
 * numbers must match that data.
 */
namespace MorvaneWorld.Data;

public sealed record Family(Family.ID Id, string Name)
{
    public enum ID
    {
        Unspecified = 0,
        GhastrilID = 1,
        ScalekineID = 2,
        BrutekinID = 3,
        HybridID = 4,
        ElementalID = 5,
        AncielID = 6,
        SpecterID = 7,
        InsectoidID = 8,
        AnimalID = 9,
        VampireID = 10,
        CursedID = 11,
    }
}
