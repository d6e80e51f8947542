/*
 * Holds the attack counts from the catalogue row and the display values from a settings asset. The
 * former are set at once, while the name, gradient and icon stay empty and `IsEpic` false until
 * the asset's callback runs.
 */
namespace MorvaneWorld.Data;

/// <summary>The difficulty of a monster, and its display on the map.</summary>
public sealed class Difficulty
{
    /// <param name="links">Loads name, gradient and icon.</param>
    public Difficulty(int id, string slug, float playerAttackCount, float enemyAttackCount, UnifiedLinkFactory links)
    {
        Id = id;
        Slug = slug;
        PlayerAttackCount = playerAttackCount;
        EnemyAttackCount = enemyAttackCount;
        var link = links.Create<DifficultySettings>(this, AssetsPaths.GetPathForDifficulty(slug));
        // Copies the values it needs and only then releases the asset, so no difficulty keeps its
        // settings loaded.
        link.LoadAsset(settings =>
        {
            Name = Texts.Translate(settings.Name);
            GradientName = settings.GradientName;
            IconPath = settings.IconPath;
            IsEpic = settings.IsEpic;
            link.ReleaseAsset();
        });
    }

    public int Id { get; }

    public string Slug { get; }

    public float PlayerAttackCount { get; }

    public float EnemyAttackCount { get; }

    public string Name { get; private set; } = "";

    public string GradientName { get; private set; } = "";

    public string IconPath { get; private set; } = "";

    public bool IsEpic { get; private set; }
}
