namespace MorvaneWorld.Core;

/// <summary>Chooses the initial quality tier for a machine.</summary>
public interface ISettingsDetector
{
    int DetectSettings(IReadOnlyList<QualityTier> tiers);
}

/// <summary>Chooses the tier that lists the name of the graphics chip, or else the middle one.</summary>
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
