/*
 * Drives a nest from opening to the start of its fight. LoadData picks a view by the nest's state;
 * for a nest with guardians, SetupMonstersPanel also builds the monster instances and waits for
 * the portraits before it plays the opening animation. Applying a lure sends a request, and its
 * response goes through the same SetupMonstersPanel with other animations. A completed preparation
 * ends in StartFight, which hands over the instances in the monsters field. IsInitialized is set
 * here only when a view is actually opened.
 */
using System.Collections;
using System.Globalization;
using MorvaneWorld.Analytics;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The nest window. Its animator switches between four views: guardians, fight preparation, the lure of a cleared nest, and locked.
/// </summary>
public sealed class NestWindow : PreparationHostWindow<NestData>
{
    /// <summary>
    /// The instances last offered to the preparation, refilled by SetupMonstersPanel. Receivers get
    /// copies, so a refill does not change a fight that has already been handed over.
    /// </summary>
    private readonly List<MonsterInstance> monsters = [];
    [Inject] private IClientWorker client = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IIntStorage<Monster> monsterStorage = null!;
    [Inject] private IFeaturesProvider features = null!;
    [Inject] private IPassesManager passes = null!;
    [Inject] private IBehaviourGraphModule graphs = null!;
    private Routine? portraitWait;

    public required Animator Animator { get; init; }
    public required NestMonstersPanel MonstersPanel { get; init; }
    public required NestLureController LureController { get; init; }
    public required Button PrepareButton { get; init; }
    public required Button PreparationBackButton { get; init; }
    public required IReadOnlyList<Button> CloseButtons { get; init; }
    public required Label TitleText { get; init; }
    public required Label LockedText { get; init; }
    public required Label LevelText { get; init; }

    /// <summary>
    /// The path level at which the nest feature's skill is reached. Falls back to 1 when no skill
    /// belongs to the feature or the path has no level for it.
    /// </summary>
    private int RequiredLevel =>
        features.TryGetSkillForFeature(FeatureType.Nests, out var skill) && passes.TryGetMorvanePathLevelForSkill(skill, out var level)
            ? level
            : 1;

    /// <summary>Animation event of the window.</summary>
    public void ShowMonster(int index) => MonstersPanel.Monsters[index].Show();

    public override void Show()
    {
        SignalBus.SafeFire(new PanelOpenedSignal(GUIPanelIdentifier.Nest, Success: true));
        base.Show();
    }

    public override void Hide()
    {
        AnnounceMap();
        base.Hide();
    }

    public override bool HasRemainingGUIToClose() => IsShownNow && (Controller.IsVisible || LureController.IsListOpen);

    public override bool CloseRemainingGUIElement()
    {
        // Closes one layer per call: what the base class has open, then the preparation, then the
        // lure list. The last branch does not check that the list is open, so
        // HasRemainingGUIToClose should be asked first.
        if (base.HasRemainingGUIToClose())
            return base.CloseRemainingGUIElement();
        if (Controller.IsVisible)
            TogglePreparation(false);
        else
            LureController.CloseLureList();
        return true;
    }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        foreach (var button in CloseButtons)
            button.OnClick(() => Close());
        PrepareButton.OnClick(() => TogglePreparation(true));
        PreparationBackButton.OnClick(() => TogglePreparation(false));
        SignalBus.Subscribe<AppliedLureToNestSignal>(OnLureApplied);
        SignalBus.Subscribe<CombatPreparationCompletedSignal>(StartFight);
        SignalBus.Subscribe<NewDaySignal>(OnNewDay);
    }

    protected override void LoadData(NestData data)
    {
        // This window waited in the queue while an encounter was started from another one.
        if (data.StandardNest && graphs.IsBusy)
        {
            // Leaves before base.LoadData, so nothing of this nest is loaded or shown.
            Close();
            return;
        }

        base.LoadData(data);
        TitleText.Text = Texts.Translate(data.TitleTerm);
        // Runs for each state, but only DefaultClear lets the player use lures. LuredClear opens
        // the same view with the controller not interactable.
        LureController.OnShow(data.Instance.Id, interactable: data.Data.State == NestState.DefaultClear);
        switch (data.Data.State)
        {
            case NestState.Default or NestState.Lured:
                SignalBus.SafeFire(new CheckEquipmentSignal());
                SetupMonstersPanel(data.Data, AnimatorHashes.OpenWithMonstersPanel, AnimatorHashes.OpenWithMonstersPanelLowRes);
                break;
            case NestState.DefaultClear or NestState.LuredClear:
                Open(AnimatorHashes.OpenWithLurePanel);
                break;
            case NestState.NotAllowed:
                LevelText.Text = RequiredLevel.ToString(CultureInfo.InvariantCulture);
                LockedText.Text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/NEST/LOCKED_DESCRIPTION"), 0, LevelText.Text);
                Open(AnimatorHashes.OpenWithBlock);
                break;
            default:
                // No view is opened for such a state, so the window closes instead of staying
                // empty.
                Log.Warning($"Unknown nest state {data.Data.State}.");
                Close();
                break;
        }
    }

    protected override void CleanUp()
    {
        // A wait that is still running would otherwise play the opening animation and set
        // IsInitialized on a window that has been emptied.
        portraitWait?.Stop();
        Animator.Play(AnimatorHashes.ShowEmptyHash);
        MonstersPanel.CleanUp();
        LureController.CleanUp();
        base.CleanUp();
        AnnounceMap();
    }

    /// <summary>Its guardians and its bounty are those of yesterday.</summary>
    private void OnNewDay()
    {
        // A nest whose fight is about to start is left alone, and so is one that is not a standard
        // nest.
        if (!IsOpen || IsWaitingForFight || Data is not { StandardNest: true } data)
            return;
        // ForceClose is set for a window that is open but not shown at the moment.
        SignalBus.SafeFire(new CloseWindow(data, ForceClose: !IsShownNow));
        SignalBus.SafeFire(new ShowNotification(new(Texts.Translate("NOTIFICATIONS/NEST_CHANGED")) { Type = NotificationType.Map }));
    }

    private void AnnounceMap()
    {
        SignalBus.SafeFire(new GuiPanelHiddenSignal(GUIPanelIdentifier.Nest));
        SignalBus.SafeFire(new PanelOpenedSignal(GUIPanelIdentifier.Map, Success: true));
    }

    /// <summary>
    /// For views that need no portraits. The guardians view sets IsInitialized in OpenWhenLoaded
    /// instead.
    /// </summary>
    private void Open(int view)
    {
        Animator.Play(view);
        IsInitialized = true;
    }

    private void TogglePreparation(bool isOpen)
    {
        // The second click of a double click would start the animation again.
        if (isOpen == Controller.IsVisible)
            return;
        if (isOpen)
            PlayAnimation(AnimatorHashes.ShowPreparation, AnimatorHashes.ShowPreparationLowRes);
        else
            PlayAnimation(AnimatorHashes.HidePreparation, AnimatorHashes.HidePreparationLowRes);
        Controller.Toggle(isOpen);
    }

    /// <summary>Plays the second state on short screens.</summary>
    private void PlayAnimation(int highRes, int lowRes) => Animator.Play(ScreenMetrics.IsLowRes ? lowRes : highRes);

    /// <summary>
    /// Used for the first opening and again after a lure, which differ only in the response and the
    /// pair of animations. Data must already be set, because the position and the kind of nest are
    /// read from it.
    /// </summary>
    private void SetupMonstersPanel(NestStateResponse nest, int highRes, int lowRes)
    {
        var guardians = KnownMonsters(nest);
        monsters.Clear();
        // AddRange runs the query once, so each random id stays the same for the preparation and
        // for the fight.
        monsters.AddRange(guardians.Select(monster => new MonsterInstance
        {
            Id = RandomLong.Get(),
            Type = monster.Id,
            Slug = monster.Slug,
            Level = 1,
            Position = Data!.Instance.Position,
            SpawnTime = long.MaxValue,
            Ttl = int.MaxValue,
        }));
        // Show decides whether this fight can be prepared, and the button is clickable only if it
        // returns true.
        PrepareButton.Interactable = Controller.Show(new CombatPreparationStartedSignal([.. monsters], null, ApplyCombatPrepEffects: true));
        MonstersPanel.SetupMonsters(guardians, nest.Gold, nest.Exp, nest.WonNestCombats, isCounted: Data!.StandardNest);
        // A lure can bring new guardians while the earlier wait is still running. Without the
        // stop, both routines would play their animation.
        portraitWait?.Stop();
        portraitWait = StartRoutine(OpenWhenLoaded(highRes, lowRes));
    }

    /// <summary>
    /// Drops ids that the storage does not know, so the result can be shorter than the response, or
    /// empty.
    /// </summary>
    private List<Monster> KnownMonsters(NestStateResponse nest) => monsterStorage.GetRange(nest.Monsters.Where(monsterStorage.ContainsKey));

    private IEnumerator OpenWhenLoaded(int highRes, int lowRes)
    {
        // Checked repeatedly until no portrait is loading. The view appears only then, with its
        // portraits ready.
        yield return Wait.Until(() => MonstersPanel.Monsters.All(portrait => portrait.IsLoaded));
        PlayAnimation(highRes, lowRes);
        IsInitialized = true;
    }

    private void StartFight(CombatPreparationCompletedSignal preparation)
    {
        // The signal is not addressed to a particular window, so only one that waits for a fight
        // and has data reacts.
        if (!IsWaitingForFight || Data is not { Instance: var nest } data)
            return;
        // Other nests leave the fight to whoever handles the signal. A standard nest runs as a
        // graph, and if one is already busy the window is closed by force without starting a
        // second.
        if (!data.StandardNest)
            SignalBus.SafeFire(new StartFakeNestSignal(nest, preparation, inventory.OwnedSigns, [.. monsters]));
        else if (graphs.IsBusy)
            ForceClose();
        else
            graphs.StartNestGraph(nest, preparation, inventory.OwnedSigns, [.. monsters], nest.Position);
    }

    private void OnLureApplied(AppliedLureToNestSignal signal)
    {
        // Ignores lures for other nests and those applied while this window is not shown.
        if (!IsShownNow || signal.NestId != Data?.Instance.Id)
            return;
        var request = new UseLureRequest(signal.NestId, signal.AppliedLure.Id);
        client.Send<UseLureResponse>(request, SignalBus, response => OnLured(response, signal), blockInput: true);
    }

    private void OnLured(UseLureResponse response, AppliedLureToNestSignal lured)
    {
        // The inventory is untouched until the response confirms the lure, so a refusal has
        // nothing to give back.
        if (!response.Result)
        {
            LureController.OnRefused();
            return;
        }

        // Done even if the window has been closed since the request, because the lure is used up
        // either way.
        inventory.RemoveItem(ItemTypeIds.Lures, lured.AppliedLure.Id, 1);
        var details = new Dictionary<string, string> { ["type"] = "universal" };
        foreach (var (index, monster) in KnownMonsters(response).Index())
        {
            // Keys count from 1: the first guardian gives slug_1 and rarity_1. Rarity also starts
            // at 1 while the enum starts at 0, so rarity 1 is converted from value 0.
            details[$"slug_{index + 1}"] = monster.Slug;
            details[$"rarity_{index + 1}"] = ((MonsterRarityIndex)(monster.Rarity - 1)).ToString();
        }

        SignalBus.SafeFire(new UniversalEvent(EventNames.LureUsed, details, FireBaseOnly: true));
        // The player may have closed the window or opened another nest during the request. The new
        // guardians are then not shown here.
        if (IsShownNow && lured.NestId == Data?.Instance.Id)
            SetupMonstersPanel(response, AnimatorHashes.HideLureRevealMonsters, AnimatorHashes.HideLureRevealMonstersLowRes);
    }
}
