using MorvaneWorld.Combat;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

public enum SkillType
{
    None = 0,
    Combat = 1,
    Signs = 2,
    Alchemy = 3,
    Feature = 4,
}

/// <summary>Something the player can learn. It has three pictures: plain, learnt, and fully grown.</summary>
/// <param name="player">Who may learn it, asked when it matters.</param>
public sealed class Skill(Func<(IPlayerData Data, IPlayerSkills Skills)> player, ItemIcons? icons = null) : Item(icons)
{
    private readonly SharedIcon?[] shared = new SharedIcon?[3];

    public enum SkillIconType
    {
        Default = 0,
        Unlocked = 1,
        Maxed = 2,
    }

    /// <summary>The level at which the player's path gives it; −1 when it does not.</summary>
    public int RequiredLevel { get; private set; } = -1;

    /// <summary>Skills to learn first.</summary>
    public IReadOnlyList<int> Prerequisities { get; init; } = [];

    /// <summary>What it brings into a fight.</summary>
    public IReadOnlyList<CombatEffect> SkillEffects { get; init; } = [];

    public IReadOnlyList<UtilityEffect> UtilityEffects { get; init; } = [];

    public SkillType Category { get; init; }

    /// <summary>The beginning of its pictures' names when it is not the usual one.</summary>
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

    public bool IsUnlocked() => RequiredLevel >= 0 && player().Data.GetLevel() >= RequiredLevel;

    public bool HasFulfilledPrerequisities()
    {
        if (Prerequisities.Count == 0)
            return true;
        var owned = player().Skills.GetOwnedSkills();
        return Prerequisities.All(id => owned.Exists(skill => skill.Id == id));
    }

    private string Address(SkillIconType type) => $"{(IconName.Length > 0 ? IconName : "icon_" + Slug)}_0{(int)type + 1}";
}
