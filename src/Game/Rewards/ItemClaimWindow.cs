/*
 * Opens a pack by loading its view and the pictures of its items side by side, and sets
 * IsInitialized once both are ready. OnIconLoaded and the callback given to the view's Initialize
 * both end in TryFinishLoading, and whichever comes last shows the first item. From then on a
 * press reaches OnContinue, which triggers the NextReward animation, and the view answers through
 * NextRewardReady, which moves to the next item. A press after the last item closes the window.
 */
namespace MorvaneWorld.Rewards;

/// <summary>Shows the contents of a pack that the player received.</summary>
/// <param name="Pack">Determines the view.</param>
public record ItemClaimWindowData(Pack Pack, IReadOnlyList<(Item Item, int Amount)> Items, bool BigOpenSfx) : IWindowContent
{
    public ItemClaimWindowData(Pack pack, Item item, int amount, bool bigOpenSfx)
        : this(pack, [(item, amount)], bigOpenSfx)
    {
    }

    public int Priority => WindowsPriorities.DefaultPriority;
}

/// <summary>
/// Opens a pack and shows its contents, one item per click. The pack determines the view. The window opens when the view and all
/// pictures are loaded.
/// </summary>
public abstract class AnimatedItemClaimWindow<T> : AnimatedWindow<T>
    where T : ItemClaimWindowData
{
    [Inject] private Container container = null!;
    [Inject] private UnifiedLinkFactory links = null!;
    private TemplateLink? viewLink;
    private PackClaimView? view;
    private int itemIndex;
    private int loadedIcons;
    /// <summary>
    /// Number of the current load. LoadData and CleanUp both raise it, so picture callbacks that
    /// captured an older number no longer count.
    /// </summary>
    private int loads;

    public override void Show()
    {
        var wasShown = IsShownNow;
        base.Show();
        if (IsShownNow && !wasShown)
            view?.Animator.TryTrigger(AnimatorHashes.Show);
    }

    public override void Hide()
    {
        view?.Animator.TryTrigger(AnimatorHashes.Hide);
        base.Hide();
    }

    public override bool Close()
    {
        if (IsShownNow && !IsClosingNow)
            view?.Animator.TryTrigger(AnimatorHashes.LootboxClose);
        return base.Close();
    }

    protected override void LoadData(T data)
    {
        if (data.Items.Count == 0)
        {
            Close();
            return;
        }

        // ShowNextItem raises the index before it reads, so starting at -1 makes the first call
        // show item 0.
        itemIndex = -1;
        loadedIcons = 0;
        var load = ++loads;
        foreach (var (item, _) in data.Items)
            item.LoadSprite(this, () => OnIconLoaded(load));
        LoadView(data, data.Pack.GetPrefabPath());
    }

    protected override void CleanUp()
    {
        loads++;
        if (view is { IsDestroyed: false })
        {
            view.ContinuePressed = null;
            view.NextRewardReady = null;
            view.CleanUp();
            view.Object.Destroy();
        }

        view = null;
        viewLink?.Release();
        foreach (var (item, _) in Data?.Items ?? [])
            item.UnloadSprite(this);
    }

    private void LoadView(T data, string address)
    {
        viewLink?.Release();
        viewLink = new TemplateLink(links, this, address);
        viewLink.Load(
            template =>
            {
                view = template.Copy(Transform, container).Require<PackClaimView>();
                // Initialize may run its callback before it returns, and that callback already
                // shows the first item. The view field, the handlers and the shelf must therefore
                // be set before it.
                view.ContinuePressed = OnContinue;
                view.NextRewardReady = ShowNextItem;
                view.Shelf?.SetItems(data.Items);
                view.Initialize(SignalBus, data.Pack, data.BigOpenSfx, TryFinishLoading);
            },
            () =>
            {
                // The player owns the items already, so they are shown even without their pictures.
                if (address != Pack.DefaultPrefabPath)
                    LoadView(data, Pack.DefaultPrefabPath);
                else
                    Close();
            });
    }

    private void OnIconLoaded(int load)
    {
        if (load != loads)
            return;
        loadedIcons++;
        TryFinishLoading();
    }

    private void TryFinishLoading()
    {
        // Pictures are counted per entry, not per distinct item, to match the one load that
        // LoadData starts for each entry.
        if (IsInitialized || view is not { IsInitialized: true } || Data is not { } data || loadedIcons < data.Items.Count)
            return;
        ShowNextItem();
        IsInitialized = true;
    }

    private void ShowNextItem()
    {
        if (Data is not { } data)
            return;
        // The index stops at the last item: with three items it goes 0, 1, 2 and stays at 2 if the
        // view calls once more.
        itemIndex = Math.Min(itemIndex + 1, data.Items.Count - 1);
        var (item, amount) = data.Items[itemIndex];
        view?.SetItem(item, amount);
    }

    private void OnContinue()
    {
        // With three items, index 2 gives 3 >= 3 and closes, while index 1 plays the next
        // animation. The index itself moves only when the view calls ShowNextItem.
        if (itemIndex + 1 >= Data?.Items.Count)
            Close();
        else
            view?.Animator.TryTrigger(AnimatorHashes.NextReward);
    }
}

public sealed class ItemClaimWindow : AnimatedItemClaimWindow<ItemClaimWindowData>;
