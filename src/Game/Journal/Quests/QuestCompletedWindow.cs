/*
 * Presents experience, gold and loot at once, then loads the quest's page and after it the icon.
 * LoadData starts this chain: LoadPage requests the log, OnPageLoaded fills in the texts and
 * requests the sprite, and ShowIcon ends it. IsInitialized is false while the chain runs and
 * becomes true on success and on failure alike. CleanUp returns the slots to the pool and releases
 * both assets.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Shows the rewards of a completed quest. Pages and icons that cannot be loaded are omitted.</summary>
public sealed class QuestCompletedWindow : AnimatedWindow<QuestCompletedData>
{
    private const int MIN_ITEMS_FOR_SCROLL = 3;

    private readonly List<NamedItemSlot> slots = [];
    [Inject] private IItemManager items = null!;
    [Inject] private IIntStorage<Currency> currencies = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    [Inject] private StoryTexts texts = null!;
    [Inject] private UnifiedLinkFactory links = null!;
    private ObjectPool<NamedItemSlot, Item> pool = null!;
    private UnifiedAddressableLink<QuestLog>? logLink;
    private UnifiedAddressableLink<Sprite>? iconLink;

    public required Label Heading { get; init; }

    public required Label NameText { get; init; }

    public required Image Icon { get; init; }

    public required Label ExperienceText { get; init; }

    public required SceneObject ExperienceGroup { get; init; }

    public required Label GoldText { get; init; }

    public required SceneObject GoldGroup { get; init; }

    public required ScrollView Loot { get; init; }

    public required ListHeight LootHeight { get; init; }

    public required float MaxLootHeight { get; init; }

    public required SceneObject ScrollGradient { get; init; }

    public required SceneObject NoItems { get; init; }

    public required Template SlotTemplate { get; init; }

    protected override void LoadData(QuestCompletedData data)
    {
        ExperienceText.Text = $"{Texts.Number(data.ExpReward)} {Texts.Translate("UI/PANELS/CHARACTER/XP")}";
        ExperienceGroup.ActiveSelf = data.ExpReward > 0;
        // A missing entry counts as 0, which hides the group below. The group is also hidden if
        // the currency itself is unknown, and its text then has no icon tag.
        var gold = data.CurrencyRewards.GetValueOrDefault((int)CurrencyType.SoftCurrency);
        GoldGroup.ActiveSelf = currencies.TryGetValue((int)CurrencyType.SoftCurrency, out var currency) && gold > 0;
        GoldText.Text = $"{Texts.Number(gold)} {currency?.InLineIconTag}";
        ShowLoot(data);
        LoadPage(data.JournalLog);
    }

    protected override void PlayOnCloseSfx()
    {
        // Depends on the slots still being listed, so it must run before CleanUp empties them.
        if (slots.Count > 0)
            PlaySFX([AudioEventTag.CollectiblesCollect]);
        base.PlayOnCloseSfx();
    }

    protected override void CleanUp()
    {
        slots.ForEach(slot => slot.Despawn());
        slots.Clear();
        // The image lets go of the sprite before the link that holds it is released.
        Icon.Sprite = null;
        logLink?.ReleaseAsset();
        iconLink?.ReleaseAsset();
        // Forgetting the links keeps a later CleanUp from releasing them a second time, as a quest
        // without a page creates no new ones.
        logLink = null;
        iconLink = null;
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(SlotTemplate, Root: Transform));

    private void ShowLoot(QuestCompletedData data)
    {
        foreach (var ((kind, id), amount) in data.ItemRewards)
            AddSlot(kind, id, amount);
        foreach (var id in data.ArmorRewards)
            AddSlot(ItemTypeIds.Armors, id, 1);
        foreach (var id in data.SwordRewards)
            AddSlot(ItemTypeIds.Swords, id, 1);

        NoItems.ActiveSelf = slots.Count == 0;
        Loot.Object.ActiveSelf = slots.Count > 0;
        // Two slots stay fixed; from the third on the list scrolls and shows the gradient.
        Loot.Vertical = slots.Count >= MIN_ITEMS_FOR_SCROLL;
        ScrollGradient.ActiveSelf = Loot.Vertical;
        // Measured after the slots are added, since they determine the height. With a maximum of
        // 400, a content of 650 gives 650 and 400, and one of 250 gives 250 twice.
        var height = Loot.Content!.HeightFor(Loot.Content.Size.X);
        LootHeight.Set(height, Math.Min(MaxLootHeight, height));
        Loot.ResetToTop();
    }

    private void AddSlot(ItemTypeIds kind, int id, int amount)
    {
        // An unknown item gets no slot. NoItems therefore depends on the slots made, not on the
        // rewards listed.
        if (items.GetItem(id, kind) is not { } item)
            return;
        slots.Add(pool.Spawn(item, Loot.Content));
        slots[^1].Assign(new Countable(amount), null, null);
    }

    private void LoadPage(string address)
    {
        NameText.ShowOrHide("");
        ShowIcon(null);
        // Must follow ShowIcon, which sets IsInitialized to true; in the other order the window
        // would count as ready before its page is loaded. An address without a file name, such as
        // "Logs/.asset", has nothing to load and is ready immediately.
        IsInitialized = Path.GetFileNameWithoutExtension(address).Length == 0;
        if (IsInitialized)
            return;
        logLink = links.Create<QuestLog>(this, address);
        logLink.LoadAsset(OnPageLoaded, () => IsInitialized = true);
    }

    private void OnPageLoaded(QuestLog log)
    {
        Heading.Text = Texts.Translate(log.CompletedTerm);
        NameText.ShowOrHide(texts.Of(log.Name));
        iconLink = links.Create<Sprite>(this, log.IconPath.GetValue(facts));
        // Both outcomes end in ShowIcon, so a missing icon disables the image but does not keep
        // the window waiting.
        iconLink.LoadAsset(ShowIcon, () => ShowIcon(null));
    }

    private void ShowIcon(Sprite? sprite)
    {
        Icon.Sprite = sprite;
        Icon.Enabled = sprite is not null;
        IsInitialized = true;
    }
}
