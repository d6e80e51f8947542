using System.Globalization;

namespace MorvaneWorld.Encounter;

/// <summary>A monster's name, family and level.</summary>
public sealed class MonsterInfo : Component
{
    public required Label NameText { get; init; }
    public required Label TypeText { get; init; }
    public required Label LevelText { get; init; }

    /// <summary>Colours of the level for small, medium and large monsters.</summary>
    public required IReadOnlyList<Color> SizeColors { get; init; }

    public void SetData(Monster monster, MonsterDifficulty difficulty)
    {
        NameText.Text = monster.Name;
        TypeText.Text = monster.Family.Name;
        LevelText.Text = difficulty.Level.ToString(CultureInfo.InvariantCulture);
        LevelText.Color = SizeColors[difficulty.Size];
    }
}
