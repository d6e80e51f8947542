namespace MorvaneWorld.Bestiary;

/// <summary>The badge of a knowledge level, with its name.</summary>
public sealed class TrophySpriteRefresher : Component
{
    private static readonly string[] Numerals = ["", "I", "II", "III"];

    public required Image TrophyImage { get; init; }

    /// <summary>One sprite per level, from 0 to 3.</summary>
    public required IReadOnlyList<Sprite?> Trophies { get; init; }
    public Label? TrophyText { get; init; }

    /// <summary>Replaces <see cref="TrophyText"/> at the highest level.</summary>
    public Label? TrophyTextMax { get; init; }

    public void BestiaryRefresh(int level)
    {
        if (level < 0 || level >= Numerals.Length)
            return;
        TrophyImage.SetAndEnable(Trophies[level]);
        var name = level == 0 ? "" : $"{Texts.Translate("UI/PANELS/BESTIARY/TROPHY_LEVEL")} {Numerals[level]}";
        var isMax = level == Numerals.Length - 1;
        TrophyText?.Text = isMax ? "" : name;
        TrophyTextMax?.Text = isMax ? name : "";
    }
}
