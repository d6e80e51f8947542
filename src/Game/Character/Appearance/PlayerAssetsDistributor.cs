namespace MorvaneWorld.Character;

/// <summary>Resolves the address of an avatar part in the quality that an avatar needs.</summary>
public interface IPlayerAssetsDistributor
{
    string GetPrefabAddress(Appearance appearance, Gender gender);
}

/// <summary>Selects variants by a suffix of the file name: "…/prefab_travellers_wool_female_hq.prefab".</summary>
public abstract class BasePlayerAssetsDistributor(string quality) : IPlayerAssetsDistributor
{
    private const string Ending = ".prefab";

    public string GetPrefabAddress(Appearance appearance, Gender gender)
    {
        var path = appearance.PrefabPath;
        var end = path.IndexOf(Ending, StringComparison.Ordinal);
        return end < 0 ? path : path.Insert(end, GetGenderSpecificSuffix(appearance, gender) + quality);
    }

    /// <summary>Swords have no variant per gender.</summary>
    private static string GetGenderSpecificSuffix(Appearance appearance, Gender gender) =>
        appearance is Sword ? "" : "_" + gender.ToString().ToLowerInvariant();
}

/// <summary>High quality, for screens that show the player close up.</summary>
public sealed class HqPlayerAssetsDistributor() : BasePlayerAssetsDistributor("_hq");

/// <summary>Low quality, for the map.</summary>
public sealed class LqPlayerAssetsDistributor() : BasePlayerAssetsDistributor("_lq");
