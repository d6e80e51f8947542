using MorvaneWorld.Data;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Character;

/// <summary>Knows which of its variants a part of the avatar is loaded in.</summary>
public interface IPlayerAssetsDistributor
{
    string GetPrefabAddress(Appearance appearance, Gender gender);
}

/// <summary>Names variants by what stands before the ending: "…/prefab_travellers_wool_female_hq.prefab".</summary>
public abstract class BasePlayerAssetsDistributor(string quality) : IPlayerAssetsDistributor
{
    private const string Ending = ".prefab";

    public string GetPrefabAddress(Appearance appearance, Gender gender)
    {
        var path = appearance.PrefabPath;
        var end = path.IndexOf(Ending, StringComparison.Ordinal);
        return end < 0 ? path : path.Insert(end, GetGenderSpecificSuffix(appearance, gender) + quality);
    }

    /// <summary>A sword fits every hand.</summary>
    private static string GetGenderSpecificSuffix(Appearance appearance, Gender gender) =>
        appearance is Sword ? "" : "_" + gender.ToString().ToLowerInvariant();
}

/// <summary>For windows that show the player from near.</summary>
public sealed class HqPlayerAssetsDistributor() : BasePlayerAssetsDistributor("_hq");

/// <summary>For the map.</summary>
public sealed class LqPlayerAssetsDistributor() : BasePlayerAssetsDistributor("_lq");
