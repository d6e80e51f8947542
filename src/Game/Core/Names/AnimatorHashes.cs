/*
 * Computes each hash once, when the class is initialised, so callers pass ints instead of hashing
 * strings on each use. The string, not the constant's name, must match the animator: a constant
 * can be renamed freely, but a changed string no longer finds its parameter or state, and the
 * compiler reports nothing. Constants with the same string hold the same value, so they cannot be
 * told apart at run time, for example as keys of a dictionary.
 */
namespace MorvaneWorld.Core;

/// <summary>
/// Hashes of the names that code and animations agree on: parameters and states of animators. Several constants may have the same name, and
/// not all have a caller.
/// </summary>
public static class AnimatorHashes
{
    // Monsters and characters
    public static readonly int Attack = Animator.Hash("attack");
    /// <summary>
    /// The strings from "attack" to "interrupt" are in lower case, here with an underscore, unlike
    /// the names further down.
    /// </summary>
    public static readonly int HeavyAttack = Animator.Hash("heavy_attack");
    public static readonly int Taunt = Animator.Hash("taunt");
    public static readonly int Engage = Animator.Hash("engage");
    public static readonly int Death = Animator.Hash("death");
    public static readonly int Interrupt = Animator.Hash("interrupt");
    /// <summary>
    /// The same string as Idle below, so both hold one value. A change meant for characters only
    /// belongs here and must leave Idle alone.
    /// </summary>
    public static readonly int IdleNpc = Animator.Hash("Idle");
    public static readonly int Blink = Animator.Hash("Blink");
    public static readonly int IdleOffset = Animator.Hash("IdleOffset");

    // Sword and camera during a fight
    public static readonly int FinisherTriggerName = Animator.Hash("Finisher");
    /// <summary>
    /// A name of its own beside "Finisher", so using FinisherTriggerName does not address this one
    /// or FinisherFail.
    /// </summary>
    public static readonly int FinisherEntry = Animator.Hash("FinisherEntry");
    public static readonly int FinisherFail = Animator.Hash("FinisherFail");
    public static readonly int Deflect = Animator.Hash("Deflect");
    public static readonly int Lower = Animator.Hash("Lower");
    public static readonly int Lose = Animator.Hash("Lose");
    public static readonly int Win = Animator.Hash("Win");
    public static readonly int DownWin = Animator.Hash("DownWin");
    public static readonly int Idle = Animator.Hash("Idle");
    public static readonly int Parry = Animator.Hash("Parry");
    public static readonly int Signs = Animator.Hash("Signs");
    public static readonly int StandUp = Animator.Hash("StandUp");
    public static readonly int Knockout = Animator.Hash("Knockout");

    // Fight HUD and hints
    public static readonly int First = Animator.Hash("First");
    public static readonly int Normal = Animator.Hash("Normal");
    public static readonly int Perfect = Animator.Hash("Perfect");
    public static readonly int Fail = Animator.Hash("Fail");
    public static readonly int Cooldown = Animator.Hash("Cooldown");
    public static readonly int Pulse = Animator.Hash("Pulse");
    public static readonly int Bounce = Animator.Hash("Bounce");
    public static readonly int AttackWarning = Animator.Hash("AttackWarning");
    /// <summary>
    /// The hint constants have a prefix that their strings lack: HintReset hashes "Reset".
    /// </summary>
    public static readonly int HintReset = Animator.Hash("Reset");
    public static readonly int HintFast = Animator.Hash("Fast");
    public static readonly int HintStrong = Animator.Hash("Strong");
    /// <summary>
    /// Equals FinisherTriggerName, since both hash "Finisher". Only the animator that receives the
    /// value decides whether the hint or the fight reacts.
    /// </summary>
    public static readonly int HintFinisher = Animator.Hash("Finisher");
    public static readonly int NewObjective = Animator.Hash("NewObjective");
    public static readonly int UpdateObjective = Animator.Hash("UpdateObjective");
    public static readonly int CompleteObjective = Animator.Hash("CompleteObjective");

    // Preparation, nest and result windows
    public static readonly int ShowPreparation = Animator.Hash("ShowPreparation");
    /// <summary>
    /// The LowRes strings are separate names, not a setting of the plain ones, so the caller must
    /// choose between the two. "LuresOpen" and "LockedOpen" below have no such counterpart.
    /// </summary>
    public static readonly int ShowPreparationLowRes = Animator.Hash("ShowPreparationLowRes");
    public static readonly int HidePreparation = Animator.Hash("HidePreparation");
    public static readonly int HidePreparationLowRes = Animator.Hash("HidePreparationLowRes");
    /// <summary>
    /// The strings of this group are worded differently from the constants: OpenWithLurePanel is
    /// "LuresOpen" and OpenWithBlock is "LockedOpen". Search the animations for the string, not for
    /// the constant.
    /// </summary>
    public static readonly int OpenWithLurePanel = Animator.Hash("LuresOpen");
    public static readonly int OpenWithMonstersPanel = Animator.Hash("MonstersOpen");
    public static readonly int OpenWithMonstersPanelLowRes = Animator.Hash("MonstersOpenLowRes");
    public static readonly int OpenWithBlock = Animator.Hash("LockedOpen");
    public static readonly int HideLureRevealMonsters = Animator.Hash("HideLurePanelThenRevealMonsters");
    public static readonly int HideLureRevealMonstersLowRes = Animator.Hash("HideLurePanelThenRevealMonstersLowRes");
    public static readonly int ShowLoot = Animator.Hash("ShowLoot");
    public static readonly int ShowTrophy = Animator.Hash("ShowTrophy");
    public static readonly int ShowScore = Animator.Hash("ShowScore");
    public static readonly int ShowAchievementUnlocked = Animator.Hash("ShowAchievementUnlocked");

    // The avatar on the map
    public static readonly int PlayerSpeed = Animator.Hash("Speed");
    /// <summary>
    /// The string reverses the word order of the constant, as it does for the horse.
    /// </summary>
    public static readonly int HumanLocomotion = Animator.Hash("LocomotionHuman");
    public static readonly int HorseLocomotion = Animator.Hash("LocomotionHorse");

    // Windows, menus and widgets
    public static readonly int Show = Animator.Hash("Show");
    /// <summary>
    /// "Show", "Shown" and "IsShown" are three different strings; an animator that has one need not
    /// have the others.
    /// </summary>
    public static readonly int Shown = Animator.Hash("Shown");
    public static readonly int IsShown = Animator.Hash("IsShown");
    public static readonly int Hide = Animator.Hash("Hide");
    public static readonly int Hidden = Animator.Hash("Hidden");
    public static readonly int Remove = Animator.Hash("Remove");
    public static readonly int Instant = Animator.Hash("Instant");
    public static readonly int Duplicate = Animator.Hash("Duplicate");
    public static readonly int PreventSwitching = Animator.Hash("PreventSwitching");
    /// <summary>
    /// Hashes just "Empty"; the rest of the constant's name is not part of the string.
    /// </summary>
    public static readonly int ShowEmptyHash = Animator.Hash("Empty");
    /// <summary>
    /// The same value as LootboxOpen. MenuClose likewise equals LootboxClose, ClaimIndicatorHide
    /// and PathRewardHide.
    /// </summary>
    public static readonly int MenuOpen = Animator.Hash("Open");
    public static readonly int MenuClose = Animator.Hash("Close");
    public static readonly int DefaultButtonState = Animator.Hash("DefaultState");
    public static readonly int NameSelect = Animator.Hash("NameSelect");
    public static readonly int HeadSelect = Animator.Hash("HeadSelect");
    public static readonly int ShowOptions = Animator.Hash("ShowOptions");
    public static readonly int HideOptions = Animator.Hash("HideOptions");

    // Rewards
    public static readonly int Claim = Animator.Hash("Claim");
    public static readonly int Claimed = Animator.Hash("Claimed");
    public static readonly int Locked = Animator.Hash("Locked");
    public static readonly int Unlock = Animator.Hash("Unlock");
    public static readonly int Unlocked = Animator.Hash("Unlocked");
    public static readonly int NextReward = Animator.Hash("NextReward");
    public static readonly int LootboxOpen = Animator.Hash("Open");
    public static readonly int LootboxOpened = Animator.Hash("Opened");
    public static readonly int LootboxClose = Animator.Hash("Close");
    public static readonly int LootboxClosed = Animator.Hash("Closed");
    /// <summary>
    /// The claim indicator appears by "Show" and "Shown", like the windows above, but disappears by
    /// "Close" and "Closed". Using Hide in place of ClaimIndicatorHide would therefore address
    /// another name.
    /// </summary>
    public static readonly int ClaimIndicatorShow = Animator.Hash("Show");
    public static readonly int ClaimIndicatorShown = Animator.Hash("Shown");
    public static readonly int ClaimIndicatorHide = Animator.Hash("Close");
    public static readonly int ClaimIndicatorHidden = Animator.Hash("Closed");
    /// <summary>
    /// The path reward repeats the four strings of the claim indicator. A string changed in one
    /// group does not carry over to the other.
    /// </summary>
    public static readonly int PathRewardShow = Animator.Hash("Show");
    public static readonly int PathRewardShown = Animator.Hash("Shown");
    public static readonly int PathRewardHide = Animator.Hash("Close");
    public static readonly int PathRewardHidden = Animator.Hash("Closed");

    // Alchemy
    public static readonly int Craft = Animator.Hash("Craft");
    public static readonly int FinishedCrafting = Animator.Hash("FinishedCrafting");
    /// <summary>
    /// A complete name, as is "IdleCrafting"; neither is reached through the hash of "Idle".
    /// </summary>
    public static readonly int IdleClaim = Animator.Hash("IdleClaim");
    public static readonly int IdleCrafting = Animator.Hash("IdleCrafting");
}
