/*
 * Keeps two PlayerAvatar objects in step with the outfit and decides which of them is seen. The
 * constructor builds both and subscribes to signals; OnGameStarted then initialises them from the
 * outfit, places the swords and applies the curse and cloak facts. Later changes of sword, armor,
 * head, gender and curse go to both avatars, so the hidden one already matches when a screen shows
 * it. The character panel and the tutorial window swap the visible copy, and the progress reports
 * of both avatars are merged into one signal.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>
/// Keeps both copies of the player up to date: the low-quality one on the map, and the high-quality one that is loaded only while a
/// screen shows it.
/// </summary>
public sealed class PlayerCustomizationController
{
    private readonly IPlayerOutfit outfit;
    private readonly IFactDatabaseModule facts;
    private readonly SceneObject cloak;
    private readonly PlayerCustomizationPositions positions;
    private readonly PlayerRenderCamera renderCamera;
    private readonly SignalBus signalBus;
    private readonly PlayerAvatar lqAvatar;
    private readonly PlayerAvatar hqAvatar;
    private readonly PlayerAvatar[] avatars;
    /// <summary>
    /// Set at the end of OnGameStarted. Gender changes before that are dropped, because
    /// OnGameStarted reads the gender from the outfit itself.
    /// </summary>
    private bool hasStarted;
    /// <summary>
    /// The status last sent with PlayerUpdatingAppearanceSignal. OnAvatarUpdating compares with it
    /// so that only transitions are sent.
    /// </summary>
    private bool isUpdatingAppearance;

    public PlayerCustomizationController(
        IPlayerOutfit outfit,
        IFactDatabaseModule facts,
        [Id(PlayerCustomizationIds.CLOAK)] SceneObject cloak,
        HqPlayerAssetsDistributor hqAssets,
        LqPlayerAssetsDistributor lqAssets,
        [Id(PlayerCustomizationIds.HQ_ROOTS)] PlayerCustomizationRoots hqRoots,
        [Id(PlayerCustomizationIds.LQ_ROOTS)] PlayerCustomizationRoots lqRoots,
        PlayerCustomizationSettings settings,
        PlayerRenderCamera renderCamera,
        PlayerSkeletonController skeleton,
        SignalBus signalBus,
        Func<IPlayerAssetsDistributor, PlayerAvatarReferences, PlayerAvatar> createAvatar,
        IIntStorage<Sword> swords,
        IIntStorage<Armor> armors)
    {
        this.outfit = outfit;
        this.facts = facts;
        this.cloak = cloak;
        positions = settings.Positions;
        this.renderCamera = renderCamera;
        this.signalBus = signalBus;
        // Both avatars receive the same skeleton controller, and with it one animator and one set
        // of bones. Only the asset distributor and the roots differ.
        lqAvatar = createAvatar(lqAssets, new PlayerAvatarReferences(lqRoots, skeleton));
        hqAvatar = createAvatar(hqAssets, new PlayerAvatarReferences(hqRoots, skeleton));
        avatars = [lqAvatar, hqAvatar];

        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<PlayerGenderChangedSignal>(change => OnGenderChanged(change.Gender));
        signalBus.Subscribe<MethodMessage<EquipSwordResponse>>(answer =>
        {
            // The answer holds just an id, which is looked up in the storage. A refused request or
            // an unknown id leaves both avatars as they are.
            if (answer.Data.Result && swords.TryGetValue(answer.Data.Param, out var sword))
                ChangeSword(sword);
        });
        signalBus.Subscribe<MethodMessage<EquipArmorResponse>>(answer =>
        {
            if (answer.Data.Result && armors.TryGetValue(answer.Data.Param, out var armor))
                ChangeArmor(armor);
        });
        signalBus.Subscribe<ChangeSwordSignal>(change => ChangeSword(change.Sword));
        signalBus.Subscribe<ChangeArmorSignal>(change => ChangeArmor(change.Armor));
        signalBus.Subscribe<ChangeHeadSignal>(change => ChangeHead(change.Head));
        signalBus.Subscribe<AvatarUpdatingAppearanceSignal>(OnAvatarUpdating);
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(OnFactsUpdated);
        signalBus.Subscribe<HidePlayerCloak>(HideCloak);
        SubscribeToScreens();
    }

    private void SubscribeToScreens()
    {
        signalBus.Subscribe<PanelOpenedSignal>(panel =>
        {
            if (panel is { PanelIdentifier: GUIPanelIdentifier.Character, Success: true })
                ShowFineAvatar();
        });
        // This hides the fine copy only. The map copy starts rendering again when the player state
        // becomes Map, in the last subscription below.
        signalBus.Subscribe<GuiPanelHiddenSignal>(panel =>
        {
            if (panel.PanelIdentifier == GUIPanelIdentifier.Character)
                hqAvatar.ToggleView(false);
        });
        signalBus.Subscribe<WindowLoadedSignal>(window =>
        {
            if (window.Content is TutorialCharacterPanelData)
                ShowFineAvatar();
        });
        signalBus.Subscribe<WindowClosed>(window =>
        {
            if (window.Content is not TutorialCharacterPanelData)
                return;
            // Unlike the character panel, this window restores the map copy itself, without
            // waiting for a change of the player state.
            lqAvatar.ToggleRendering(true);
            hqAvatar.ToggleView(false);
        });
        signalBus.Subscribe<PlayerStateChangedSignal>(change =>
        {
            if (change.NewState == PlayerState.Map)
                lqAvatar.ToggleRendering(true);
        });
    }

    private void OnGameStarted()
    {
        var gender = outfit.Gender;
        lqAvatar.Initialize(gender, outfit.Sword, outfit.Armor, outfit.Head, MapLayers.Player);
        hqAvatar.Initialize(gender, outfit.Sword, outfit.Armor, outfit.Head, MapLayers.PlayerHq);
        PlaceSwords(gender);
        lqAvatar.ToggleView(true);
        // OnFactsUpdated reacts only to facts contained in an update, so the stored values must be
        // read once here. Any value other than 0 counts as set.
        Curse(facts.GetFact(FactDatabaseKeys.IS_CURSED) != 0);
        if (facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0)
            HideCloak();
        hasStarted = true;
    }

    private void OnGenderChanged(Gender gender)
    {
        if (!hasStarted)
            return;
        foreach (var avatar in avatars)
            avatar.ChangeGender(gender);
        PlaceSwords(gender);
    }

    /// <summary>
    /// The poses depend on the gender, so this runs at the start and after each gender change. The
    /// map copy gets only a position for its scabbard, while the fine copy also needs a rotation
    /// for the sword in its hand.
    /// </summary>
    private void PlaceSwords(Gender gender)
    {
        var isFemale = gender == Gender.Female;
        lqAvatar.UpdateSwordPosition(isFemale ? positions.ScabbardFemalePosition : positions.ScabbardMalePosition);
        hqAvatar.UpdateSwordPosition(isFemale ? positions.SwordInHandFemalePosition : positions.SwordInHandMalePosition);
        hqAvatar.UpdateSwordRotation(isFemale ? positions.SwordInHandFemaleRotation : positions.SwordInHandMaleRotation);
    }

    private void ChangeSword(Sword sword) => Array.ForEach(avatars, avatar => avatar.ChangeSword(sword));

    private void ChangeArmor(Armor armor) => Array.ForEach(avatars, avatar => avatar.ChangeArmor(armor));

    private void ChangeHead(Head head) => Array.ForEach(avatars, avatar => avatar.ChangeHead(head));

    private void Curse(bool isCursed) => Array.ForEach(avatars, avatar => avatar.UpdateCursedOverlay(isCursed));

    /// <summary>
    /// One-way: nothing in this class activates the cloak again.
    /// </summary>
    private void HideCloak() => cloak.ActiveSelf = false;

    private void ShowFineAvatar()
    {
        lqAvatar.ToggleRendering(false);
        hqAvatar.ToggleView(true);
        signalBus.Fire(new SetCustomizationSpinnableTransformSignal(renderCamera.Transform));
    }

    /// <summary>
    /// Merges the reports of two avatars. If both start, the first sends true and the second is
    /// ignored as a repeat. When one finishes while the other is still busy, nothing is sent; the
    /// last one to finish sends false. This relies on an avatar clearing IsAppearanceUpdating
    /// before it reports false, otherwise the end would be held back.
    /// </summary>
    private void OnAvatarUpdating(AvatarUpdatingAppearanceSignal update)
    {
        if (update.Status == isUpdatingAppearance || (!update.Status && Array.Exists(avatars, avatar => avatar.IsAppearanceUpdating)))
            return;
        // Stored before firing, so a report that arrives while the signal is being handled is
        // compared with the new status.
        isUpdatingAppearance = update.Status;
        signalBus.Fire(new PlayerUpdatingAppearanceSignal(update.Status));
    }

    private void OnFactsUpdated(FactDatabaseUpdatedSignal update)
    {
        // An update without this fact leaves the curse unchanged, while a value of 0 lifts it.
        if (update.Facts.TryGetValue(FactDatabaseKeys.IS_CURSED, out var curse))
            Curse(curse != 0);
        // Quests also send facts that they have only read, so the value must be checked.
        if (update.Facts.TryGetValue(FactDatabaseKeys.TUTORIAL_FINISHED, out var finished) && finished != 0)
            HideCloak();
    }
}

/// <summary>
/// Ids for constructor parameters. The two roots have the same type, so only their ids tell them
/// apart.
/// </summary>
public static class PlayerCustomizationIds
{
    public const string CLOAK = "PlayerCloak";
    public const string HQ_ROOTS = "HqRoots";
    public const string LQ_ROOTS = "LqRoots";
}
