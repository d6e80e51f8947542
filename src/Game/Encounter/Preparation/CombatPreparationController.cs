using MorvaneWorld.Analytics;
using MorvaneWorld.Items;
using MorvaneWorld.Player;

namespace MorvaneWorld.Encounter;

/// <summary>
/// The preparation screen before a fight. It selects equipment automatically, lets the player change sword and bombs, and passes the
/// selection to the fight. Part of the preparation window and of the nest window.
/// </summary>
public sealed class CombatPreparationController : TogglableScreen
{
    private readonly List<int> forcedBombs = [];
    private readonly List<Potion> forcedPotions = [];
    [Inject] private PreparationServices services = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;
    private Session? session;

    /// <summary>Raised when the fight button was pressed successfully, before the completed signal is fired.</summary>
    public event Action? OnFightButtonClicked;

    public required CombatPreparationView View { get; init; }
    public required Button FightButton { get; init; }
    public required Toggle ArToggle { get; init; }
    public required CombatSlot SwordSlot { get; init; }
    public required IReadOnlyList<CombatSlot> BombSlots { get; init; }
    public required IReadOnlyList<RecommendedConsumableSlot> RecommendedSlots { get; init; }
    public required CombatPrepItemsList ItemsList { get; init; }
    public IReadOnlyList<AudioEventTag> FightStartAudioTags { get; init; } = [];

    /// <summary>
    /// During the tutorial the bomb slots must be filled, as far as there are bombs, and the recommended consumables used.
    /// </summary>
    public bool CanPressFightButton => SwordSlot.HeldItem is not null && (services.Tutorial.IsTutorialFinished || IsFullyPrepared);

    private bool IsFullyPrepared =>
        BombSlots.Count(slot => slot.HeldItem is not null) >= Math.Clamp(session?.Items.Bombs.ItemsCount() ?? 0, 1, BombSlots.Count) &&
        RecommendedSlots.All(slot => slot.State is RecommendedConsumableSlot.ItemState.None or RecommendedConsumableSlot.ItemState.BeingUsed);

    /// <summary>Shows the screen for the last monster of the content. Returns false when it does not exist.</summary>
    public bool Show(CombatPreparationStartedSignal content)
    {
        Close();
        if (content.Instances is not [.., var instance] || !services.Catalogues.Monsters.TryGetValue(instance.Type, out var monster))
            return false;
        var items = new PreparationItems(content, services.Inventory);
        var monsters = services.Catalogues.Monsters;
        var opponents = monsters.GetRange(content.Instances.Select(opponent => opponent.Type).Where(monsters.ContainsKey));
        session = new Session(content, opponents, services.DifficultyOf(monster), items, Guid.NewGuid().ToString());
        View.SetMonster(monster, session.Difficulty, content.Danger, services.Player.GetLevel(), services.ArState.IsArAvailable);
        ArToggle.SetQuietly(services.Preferences.GetInt(SettingsProperty.AR_MODE) == 1);
        SwordSlot.AssignItem(services.OwnedPicker.FindSword(monster, items));
        foreach (var (slot, bomb) in BombSlots.Zip(services.OwnedPicker.FindBombs(monster, items, BombSlots.Count)))
            slot.AssignItem(bomb);
        if (content.ApplyCombatPrepEffects)
            ApplyEffects();
        UpdateRecommendSlots();
        return true;
    }

    public void Close()
    {
        session = null;
        forcedBombs.Clear();
        forcedPotions.Clear();
        ItemsList.CleanUp();
        foreach (var slot in BombSlots.Append(SwordSlot))
            slot.ClearItem();
        foreach (var slot in RecommendedSlots)
            slot.Initialize(null, isInTutorial: false, isOverridden: false, "");
        IsVisible = false;
        View.CleanUp();
    }

    /// <summary>Shows or hides the screen. Its object stays active.</summary>
    public override void Toggle(bool isVisible)
    {
        IsVisible = isVisible;

        // If there is a target, the preparation camera shows the monster on the map.
        View.Toggle(isVisible, withPicture: session is { Content.LookAtTransform: null });
    }

    /// <summary>
    /// Forced bombs are locked into the next bomb slots. Forced potions have no slot: they come first among the recommendations and are
    /// free.
    /// </summary>
    public void ForceEquip(IEnumerable<Item> items)
    {
        foreach (var item in items)
        {
            if (item is Potion potion)
                forcedPotions.Add(potion);
            if (item is not Bomb || forcedBombs.Count == BombSlots.Count)
                continue;
            BombSlots[forcedBombs.Count].AssignItem(item, force: true);
            forcedBombs.Add(item.Id);
        }

        UpdateRecommendSlots();
    }

    protected override void OnCreated()
    {
        SwordSlot.OnPressedAction = () => WithSession(now => ItemsList.OpenCombatPrepSwordList(SwordSlot, now.Items.Swords, now.Monster));
        foreach (var slot in BombSlots)
            slot.OnPressedAction = () => WithSession(now => ItemsList.OpenCombatPrepItemList(BombSlots, now.Items.Bombs, now.Monster));
        ItemsList.Changed += RefreshVulnerabilityOutlines;
        View.Revealed += () => WithSession(HighlightEmptyRequired);
        FightButton.OnClick(() => WithSession(TryStartEncounter));
        ArToggle.OnChange(ToggleAR);
        signalBus.Subscribe<WindowClosed>(UpdateRecommendSlots);
        signalBus.Subscribe<PlayerModifiersUpdated>(OnModifiersUpdated);
    }

    private void ToggleAR(bool isOn) => services.Preferences.SaveKey(SettingsProperty.AR_MODE, isOn ? 1 : 0);

    private void WithSession(Action<Session> action)
    {
        if (session is not null)
            action(session);
    }

    private void ApplyEffects()
    {
        foreach (var effect in services.Inventory.GetEquippedUtilityEffects().OfType<CombatPrepEffect>())
        {
            if (effect.Time == ApplyTime.OnCombatPrepEnter)
                effect.Apply(container, this);
        }
    }

    private void OnModifiersUpdated(PlayerModifiersUpdated signal)
    {
        if (session is null)
            return;
        signalBus.SafeFire(new ItemUsedPlayerModifiersAnalyticsEvent(signal.Modifiers, ItemUsedAnalyticsEventModel.SourceType.FightPrep));
        UpdateRecommendSlots();
    }

    private void UpdateRecommendSlots()
    {
        if (session is not var (_, opponents, difficulty, items, guid))
            return;
        var all = forcedPotions.Union(services.RecommendedPicker.Recommend(opponents, difficulty, items)).ToLookup(item => item is Oil);
        // The fight may require the oil, so if there are too few slots, the last potions are left out.
        TimedItem[] recommended = [.. all[false].Take(RecommendedSlots.Count - all[true].Count()), .. all[true]];
        foreach (var (index, slot) in RecommendedSlots.Index())
        {
            var item = recommended.ElementAtOrDefault(index);
            var isOverridden = item is Potion potion ? items.PotionsOverridden || forcedPotions.Contains(potion) : items.OilsOverridden;
            slot.Initialize(item, !services.Tutorial.IsTutorialFinished, isOverridden, guid);
        }

        View.RecommendedArea.ActiveSelf = recommended.Length > 0;
        View.SetReplacedOil(recommended.OfType<Oil>().Select(services.Modifiers.FindReplacedOil).FirstOrDefault());
        RefreshVulnerabilityOutlines();
    }

    private void RefreshVulnerabilityOutlines()
    {
        if (session is not { Monster: var monster })
            return;
        var swordHit = monster.HitBy(SwordSlot.HeldItem);
        View.SetSword(SwordSlot.HeldItem as Sword, swordHit is not null);
        SwordSlot.ToggleOutline(SwordSlot.HeldItem is not null, swordHit is not null, View.Vulnerabilities.GetVulnerabillityIcon(swordHit));
        foreach (var slot in BombSlots)
        {
            var hit = monster.HitBy(slot.HeldItem);
            slot.ToggleOutline(hit is not null, vulnerable: true, View.Vulnerabilities.GetVulnerabillityIcon(hit));
        }

        CombatSlot.MarkThrown(BombSlots);
        if (BombSlots[0].HeldItem is not null)
            CombatPreparationView.EndPulse(View.RequiredOutline);
        View.Vulnerabilities.RefreshGlows([swordHit, .. BombSlots.Select(slot => monster.HitBy(slot.HeldItem))]);
        if (CanPressFightButton)
            View.HideMissingItemsTooltip();
    }

    /// <summary>Points out what a scripted fight requires and the player has not equipped or used yet. It does not prevent the fight.</summary>
    private void HighlightEmptyRequired(Session now)
    {
        if (now.Content.RequiredSlotTypes is not { } required)
            return;
        if (required.Contains(BombSlots[0].SlotType) && BombSlots[0].HeldItem is null)
            View.PulseRequiredOutline();
        foreach (var slot in RecommendedSlots)
        {
            if (slot.State is RecommendedConsumableSlot.ItemState.UseFromInventory or RecommendedConsumableSlot.ItemState.Buy
                && required.Contains(slot.SlotType))
                slot.RequiredOutline.Play(AnimatorHashes.Pulse);
        }
    }

    private void TryStartEncounter(Session now)
    {
        HighlightEmptyRequired(now);
        if (!CanPressFightButton || SwordSlot.HeldItem is not Sword sword)
        {
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.GlobalDeselect));
            View.ShowMissingItemsTooltip();
            return;
        }

        foreach (var tag in FightStartAudioTags)
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, tag));
        var bombs = BombSlots.Select(slot => slot.HeldItem).OfType<Bomb>().ToArray();
        var completed = new CombatPreparationCompletedSignal(
            sword, bombs.LastOrDefault(), [.. bombs.Select(bomb => bomb.Id).Where(id => !forcedBombs.Contains(id))], []);
        OnFightButtonClicked?.Invoke();
        services.Poi.SetEncounteredInstance(now.Content.Instances[^1].Id);

        // Must be sent first, so that the server prepares the fight with this sword. The server rejects swords that the player does not
        // own.
        if (services.Inventory.OwnedSwords.ContainsItem(sword))
            services.Client.Send(new EquipSwordRequest(sword.Id));
        signalBus.SafeFire(completed);
    }

    /// <param name="Guid">Common id of all analytics events while the screen is shown.</param>
    private sealed record Session(
        CombatPreparationStartedSignal Content,
        IReadOnlyList<Monster> Opponents,
        MonsterDifficulty Difficulty,
        PreparationItems Items,
        string Guid)
    {
        public Monster Monster => Opponents[^1];
    }
}
