using MorvaneWorld.Items;

namespace MorvaneWorld.Encounter;

/// <summary>The common parts of both win windows.</summary>
/// <param name="Rows">The experience rows with their values, in the order in which they appear.</param>
/// <param name="RowHeight">Height of an experience row including spacing. Loot rows have one too.</param>
public sealed record WinWindowParts(
    Button TrophyBackgroundButton,
    Label Title,
    IReadOnlyList<(XPRewardText Row, Func<SummaryRewardInfo, int> Value)> Rows,
    XPRewardText Total,
    RewardsAnimatedList XpRewardList,
    float RowHeight,
    Button ContinueButton,
    ScrollView LootScroll,
    ListHeight LootHeight,
    Template LootPrefab,
    float LootRowHeight,
    Label NoItemsText);

/// <summary>A win window with three pages: trophy, score and loot.</summary>
public abstract class BaseWinWindow<T> : TrophyWindow<T> where T : CombatWinData
{
    /// <summary>The loot list scrolls when it has more entries than this.</summary>
    private const int LootScrollThreshold = 3;

    private readonly List<NamedItemSlot> slots = [];
    private ObjectPool<NamedItemSlot, Item> lootPool = null!;

    public required WinWindowParts Parts { get; init; }

    public override void Show()
    {
        base.Show();
        if (!IsShownNow)
            return;
        Parts.TrophyBackgroundButton.Interactable = Data!.ShowTrophy;
        Pages.SetBool(Data.ShowTrophy ? AnimatorHashes.ShowTrophy : AnimatorHashes.ShowScore, true);
    }

    public override bool Close()
    {
        if (slots.Count > 0 && IsShownNow && !IsClosingNow)
            PlaySFX([AudioEventTag.CollectiblesCollect]);
        return base.Close();
    }

    public void PlayOpenSummarySFX() => PlaySFX([AudioEventTag.CombatSummary]);

    public void UpdateTotalExp() => Parts.XpRewardList.StartShowRewardsCoroutine(row =>
    {
        Parts.Total.Experience += ((XPRewardText)row).Experience;
        Parts.Total.PlayBounce();
    });

    protected override void OnInitialized()
    {
        Parts.TrophyBackgroundButton.OnClick(() => Pages.SetBool(AnimatorHashes.ShowScore, true));
        Parts.ContinueButton.OnClick(() => Pages.SetBool(AnimatorHashes.ShowLoot, true));
    }

    protected override void LoadData(T data)
    {
        LoadExperience(data.Rewards);
        LoadLoot(data.Rewards);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Parts.XpRewardList.Cleanup();
        slots.ForEach(slot => slot.Despawn());
        slots.Clear();
        base.CleanUp();
    }

    private void Construct(Container container) => lootPool = new(container, new PoolPlan(Parts.LootPrefab, Root: Parts.LootScroll.Content));

    private void LoadExperience(SummaryRewardInfo rewards)
    {
        foreach (var (row, value) in Parts.Rows)
        {
            row.Hide();
            row.Experience = value(rewards);
        }

        var earned = Parts.Rows.Select(entry => entry.Row).Where(row => row.Experience > 0).ToList();
        Parts.Total.Experience = 0;
        Parts.XpRewardList.SetRewardsList(earned);

        // The panel has its final size before the rows are shown.
        Parts.XpRewardList.Scroll.Height(earned.Count * Parts.RowHeight);
    }

    private void LoadLoot(SummaryRewardInfo rewards)
    {
        if (rewards.FriendPack is { } pack)
            AddLoot(pack, 1);
        foreach (var kind in rewards.Loot.GroupBy(item => item.Id))
            AddLoot(kind.First(), kind.Count());

        // The friend pack can add a row. When the list scrolls, a half-visible row indicates more content.
        var scrolls = slots.Count - (rewards.FriendPack is null ? 0 : 1) > LootScrollThreshold;
        Parts.LootHeight.Set(slots.Count * Parts.LootRowHeight, Math.Min(slots.Count, LootScrollThreshold + 1.5f) * Parts.LootRowHeight);
        Parts.LootScroll.ResetToTop();
        Parts.LootScroll.Vertical = scrolls;
        Parts.NoItemsText.Text = Texts.Translate("UI/PANELS/COMBAT_END/" + (rewards.IsLootLost ? "LOST_ITEMS" : "NO_ITEMS"));
        Parts.NoItemsText.Object.ActiveSelf = slots.Count == 0;
    }

    private void AddLoot(Item item, int amount)
    {
        var slot = lootPool.Spawn(item, Parts.LootScroll.Content);
        slot.Assign(new Countable(amount), null, null);
        slots.Add(slot);
    }
}
