namespace MorvaneWorld.Core;

/// <summary>Chooses a quality tier for a machine that has none yet.</summary>
public interface ISettingsDetector
{
    int DetectSettings(IReadOnlyList<QualityTier> tiers);
}

/// <summary>
/// Goes by the name of the graphics chip, as the tiers list it. Where none lists it, the middle tier is a fair start.
/// </summary>
public sealed class GraphicsChipDetector(Func<string> chipName) : ISettingsDetector
{
    private const char Separator = ';';

    public int DetectSettings(IReadOnlyList<QualityTier> tiers)
    {
        var chip = chipName();
        for (var i = 0; i < tiers.Count; i++)
        {
            if (tiers[i].ChipNames.Split(Separator, StringSplitOptions.RemoveEmptyEntries).Any(chip.Contains))
                return i;
        }

        return tiers.Count / 2;
    }
}
