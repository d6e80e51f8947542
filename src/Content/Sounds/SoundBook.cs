/*
 * Maps interface and story clips to audio tags. Named turns one row of Events into a separate
 * ComplexAudioEvent per tag, named after the tag and sharing the row's clips, so settings such as
 * PlayInParallel can differ between the tags of one row. Get searches Events from the top on each
 * call and throws InvalidOperationException for a tag without a row. Clips does not read Events:
 * it collects by reflection the public fields of InterfaceSounds and StorySounds that hold a
 * SoundClip or an array of them, so a clip there counts even if no row uses it.
 */
using static MorvaneWorld.Content.Sounds.InterfaceSounds;
using static MorvaneWorld.Content.Sounds.StorySounds;
using Tag = MorvaneWorld.Ui.AudioEventTag;

namespace MorvaneWorld.Content.Sounds;

/// <summary>Assigns clips to the tags of sounds.</summary>
public static class SoundBook
{
    /// <summary>
    /// Get returns the first match, so a second row for the same tag would not be reached through
    /// it. The first clip of a row decides the variation for the whole row: if it is shorter than a
    /// second, pitch varies from 0.97 to 1.03 and volume from 0.85 to 1, while from exactly 1
    /// second on both stay at 1. A row therefore needs at least one clip, because clips[0] throws
    /// on an empty array, which would make the initialisation of the class fail.
    /// </summary>
    public static IReadOnlyList<AudioEventTagPair> Events { get; } =
    [
        .. Named(Tap, Tag.GlobalSelect, Tag.DialogueSelect),
        .. Named(Back, Tag.GlobalDeselect),
        .. Named([LatchOn], Tag.ToggleOn),
        .. Named([LatchOff], Tag.ToggleOff),
        .. Named(Parchment, Tag.GlobalPaperAppear, Tag.QuestFinishedWindowSlideIn, Tag.QuestFinishedWindowSlideOut, Tag.ContractChange),
        .. Named([Whoosh], Tag.DailyRewardWhoosh, Tag.ContractRemove, Tag.PathNewRankDisappear),
        .. Named(Coins, Tag.CoinsAdd, Tag.BestiaryReceiveCoin, Tag.DailyRewardCollectAdd),
        .. Named([Payment], Tag.CoinsPay),
        .. Named([Crystal], Tag.GlobalDiamondPay, Tag.BestiaryReceiveDiamond),
        .. Named([Blade], Tag.SelectSword, Tag.PreBattleAutoEquip),
        .. Named([Armour], Tag.SelectArmor, Tag.PreparationOpen),
        .. Named([Brewing], Tag.AlchemyCraft),
        .. Named(Drop, Tag.AlchemyDropItem),
        .. Named([Drink], Tag.JournalDrink, Tag.GlobalDrinkPotion, Tag.SensesPotion),
        .. Named([Whetstone], Tag.GlobalUseOil),
        .. Named([Chest], Tag.ContractsChestOpen, Tag.PathChestOpenBig, Tag.PathChestOpenGigantic),
        .. Named([Drag], Tag.ContractsChestMove),
        .. Named([Stamp], Tag.DailyStampClaim),
        .. Named(Hammer, Tag.CraftingRepairStation),
        .. Named(Gain, Tag.CollectiblesCollect, Tag.SkillCollect, Tag.ContractsCollectReward, Tag.PathRewardMinorDelayed, Tag.ContractsDailyReward),
        .. Named([Reward], Tag.SocialReward, Tag.LevelUp2, Tag.AlchemyCraftingFinished, Tag.PathRewardMainDelayed),
        .. Named([Triumph], Tag.Win, Tag.AchievementUnlocked),
        .. Named([Rise], Tag.LevelUp, Tag.PathNewRankAppear),
        .. Named([Tidings], Tag.QuestUpdated, Tag.WelcomeMessages, Tag.ContractsDaily),
        .. Named([Fulfilled], Tag.QuestCompleted),
        .. Named([WarDrums], Tag.PreBattle, Tag.PreBattle2),
        .. Named([Danger], Tag.CombatWarning),
        .. Named([Lair], Tag.NestOpen),
        .. Named([StorySounds.Lure], Tag.NestLure),
        .. Named([Sign], Tag.CombatSign),
        .. Named([SlowTime], Tag.CombatSlowMotion),
        .. Named([Blessing], Tag.ScrollBuff),
        .. Named([Fading], Tag.ScrollDebuff),
        .. Named([Mastery], Tag.SkillUnlock, Tag.PathSkillUnlockMain, Tag.PathSkillUnlockNext),
        .. Named([Reckoning], Tag.CombatSummary),
    ];

    /// <summary>For widgets that refer to a sound instead of its tag.</summary>
    public static BaseAudioEvent Get(Tag tag) => Events.First(pair => pair.AudioEventTag == tag).AudioEvent;

    /// <summary>All clips of <see cref="Events"/>.</summary>
    public static IReadOnlyList<SoundClip> Clips { get; } =
    [
        .. new[] { typeof(InterfaceSounds), typeof(StorySounds) }
            .SelectMany(type => type.GetFields())
            .SelectMany(field => field.GetValue(null) switch
            {
                SoundClip clip => [clip],
                SoundClip[] clips => clips,
                _ => Array.Empty<SoundClip>(),
            }),
    ];

    /// <summary>Creates an event per tag. Short clips get a random pitch.</summary>
    private static IEnumerable<AudioEventTagPair> Named(SoundClip[] clips, params Tag[] tags) =>
        tags.Select(tag => new AudioEventTagPair(tag, new ComplexAudioEvent(tag.ToString(), clips)
        {
            AudioMixerGroupName = "UI",
            // The last blow may have several reasons for slow motion, and several stations may finish at once.
            PlayInParallel = tag is not (Tag.CombatSlowMotion or Tag.AlchemyCraftingFinished),
            PitchRange = clips[0].Length < 1f ? new RangedFloat(0.97f, 1.03f) : 1f,
            VolumeMultiplier = clips[0].Length < 1f ? new RangedFloat(0.85f, 1f) : 1f,
        }));
}
