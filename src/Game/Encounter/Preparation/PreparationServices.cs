using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Encounter;

/// <summary>External services of the preparation screen.</summary>
public sealed record PreparationServices(
    Catalogues Catalogues,
    BestOwnedAutoPicker OwnedPicker,
    RecommendedAutoPicker RecommendedPicker,
    IPlayerInventory Inventory,
    IPlayerModifiers Modifiers,
    IPlayerData Player,
    IWorldProgress WorldProgress,
    FightSettings FightSettings,
    ITutorialState Tutorial,
    IARState ArState,
    IPoiModule Poi,
    IClientWorker Client,
    IPersistentDataController Preferences)
{
    private PreparationItems OwnItems =>
        new(new CombatPreparationStartedSignal([], null, ApplyCombatPrepEffects: false), Inventory);

    /// <summary>Returns the monster's difficulty for the player's rank, or the default for that rank.</summary>
    public MonsterDifficulty DifficultyOf(Monster monster)
    {
        var rank = WorldProgress.CurrentMorvaneRank?.Type ?? MorvaneRankType.Novice;
        return monster.TryGetMonsterDifficulty(rank, out var difficulty)
            ? difficulty
            : MonsterDifficulty.GetDefaultDifficulty(rank, FightSettings.DefaultMonsterDifficulties);
    }

    /// <summary>Returns the difficulty that the screen shows for the monster.</summary>
    public Difficulty DangerOf(Monster monster)
    {
        var scale = new DangerScale(Catalogues);
        var rating = scale.Rate(monster.DifficultySettings, DifficultyOf(monster).Level - Player.GetLevel());
        return scale.FindNearest(rating) ?? monster.DifficultySettings;
    }

    public Difficulty DangerOf(string slug) => Catalogues.Difficulties.Records.Single(known => known.Slug == slug);

    /// <summary>Returns the sword that the screen selects against the monster.</summary>
    public Sword? FindSword(Monster monster) => OwnedPicker.FindSword(monster, OwnItems);

    /// <summary>Returns what the screen recommends against these opponents and the player has in their bag, but has not used.</summary>
    public IEnumerable<TimedItem> FindUnused(IReadOnlyList<Monster> opponents) =>
        RecommendedPicker.Recommend(opponents, DifficultyOf(opponents[^1]), OwnItems)
            .Where(item => !Modifiers.IsConsumableActive(item) && Inventory.GetItemAmount(item.GetItemType(), item.Id) > 0);
}
