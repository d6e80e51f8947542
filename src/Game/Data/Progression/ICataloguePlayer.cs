namespace MorvaneWorld.Data;

/// <summary>The player's state that catalogue records depend on.</summary>
public interface ICataloguePlayer
{
    Gender Gender { get; }

    int GetLevel();

    bool HasSkill(int id);
}
