namespace MorvaneWorld.Data;

public enum SkillType
{
    None = 0,
    Combat = 1,
    Signs = 2,
    Alchemy = 3,
    Feature = 4,
}

/// <summary>A skill, with icons for its normal, learned and fully upgraded state.</summary>
/// <param name="player">Returns the player's data, to check requirements.</param>
public sealed class Skill(Func<ICataloguePlayer> player, ItemIcons? icons = null) : Item(icons)
{
    private readonly SharedIcon?[] shared = new SharedIcon?[3];

    public enum SkillIconType
    {
        Default = 0,
        Unlocked = 1,
        Maxed = 2,
    }

    /// <summary>Level at which the level path grants the skill; −1 if it does not.</summary>
    public int RequiredLevel { get; private set; } = -1;

    /// <summary>Ids of the skills that are required first.</summary>
    public IReadOnlyList<int> Prerequisities { get; init; } = [];

    /// <summary>Effects during fights.</summary>
    public IReadOnlyList<CombatEffect> SkillEffects { get; init; } = [];

    public IReadOnlyList<UtilityEffect> UtilityEffects { get; init; } = [];

    public SkillType Category { get; init; }

    /// <summary>Prefix of the icon names, if it differs from the default.</summary>
    public string IconName { private get; init; } = "";

    public Sprite? UnlockedImage { get; private set; }

    public Sprite? MaxedImage { get; private set; }

    public override ItemTypeIds GetItemType() => ItemTypeIds.Skill;

    public override string GetSpriteAddress() => Address(SkillIconType.Default);

    public override void LoadSprite(object owner, Action? onLoaded) => LoadSkillSprite(owner, SkillIconType.Default, onLoaded);

    public void LoadSkillSprite(object owner, SkillIconType progress, Action? onLoaded)
    {
        if (progress is not (SkillIconType.Unlocked or SkillIconType.Maxed))
            progress = SkillIconType.Default;
        ref var icon = ref shared[(int)progress];
        icon ??= Icons?.Share(this, Address(progress));
        icon?.Load(owner, sprite =>
        {
            switch (progress)
            {
                case SkillIconType.Unlocked:
                    UnlockedImage = sprite;
                    break;
                case SkillIconType.Maxed:
                    MaxedImage = sprite;
                    break;
                default:
                    Image = sprite;
                    break;
            }

            onLoaded?.Invoke();
        });
    }

    public override void UnloadSprite(object owner)
    {
        foreach (var icon in shared)
            icon?.Release(owner);
    }

    public void SetLevel(int level) => RequiredLevel = level;

    public bool IsUnlocked() => RequiredLevel >= 0 && player().GetLevel() >= RequiredLevel;

    public bool HasFulfilledPrerequisities() => Prerequisities.All(id => player().HasSkill(id));

    private string Address(SkillIconType type) => $"{(IconName.Length > 0 ? IconName : "icon_" + Slug)}_0{(int)type + 1}";
}
