using MorvaneWorld.Platform;
using MorvaneWorld.Poi;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Data;

/// <summary>How hard a fight against a monster is meant to be, and how the map shows it.</summary>
public sealed class Difficulty
{
    /// <param name="links">Brings the rest of it: name, gradient, icon.</param>
    public Difficulty(int id, string slug, float playerAttackCount, float enemyAttackCount, UnifiedLinkFactory links)
    {
        (Id, Slug, PlayerAttackCount, EnemyAttackCount) = (id, slug, playerAttackCount, enemyAttackCount);
        var link = links.Create<DifficultySettings>(this, AssetsPaths.GetPathForDifficulty(slug));
        link.LoadAsset(settings =>
        {
            Name = Texts.Translate(settings.Name);
            (GradientName, IconPath, IsEpic) = (settings.GradientName, settings.IconPath, settings.IsEpic);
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
