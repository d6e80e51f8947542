using MorvaneWorld.Items;

namespace MorvaneWorld.Rewards;

/// <summary>
/// The animated view of a pack that is opened. The animator requires the triggers "Show", "NextReward", "Hide" and "Close". Its clips
/// call <see cref="SetNextReward"/> when the next item may appear, and the methods that play sounds.
/// </summary>
public class PackClaimView : Component
{
    private SignalBus? signalBus;
    private bool bigSfx;
    private int shownItems;

    public required Animator Animator { get; init; }

    public required Image ItemIcon { get; init; }

    public required Label ItemName { get; init; }

    public required CountBadge Quantity { get; init; }

    public required Button ContinueButton { get; init; }

    /// <summary>Keeps the items in view. Null if the view shows only the current one.</summary>
    public ClaimShelf? Shelf { get; init; }

    public int LabelMaxAmount { get; init; } = 10_000;

    public AudioEventTag SmallReward { get; init; } = AudioEventTag.SocialReward;

    public AudioEventTag BigReward { get; init; } = AudioEventTag.PathChestOpenBig;

    /// <summary>Replaces <see cref="BigReward"/> for some packs, by their slugs.</summary>
    public IReadOnlyDictionary<string, AudioEventTag> BigRewardOf { get; init; } = new Dictionary<string, AudioEventTag>();

    /// <summary>Played together with the sound for big rewards.</summary>
    public AudioEventTag? SecondaryBigReward { get; init; }

    public Action? NextRewardReady { get; set; }

    public Action? ContinuePressed { get; set; }

    public bool IsInitialized { get; private set; }

    protected Pack? Pack { get; private set; }

    /// <param name="onInitialized">Called when the view can be shown.</param>
    public void Initialize(SignalBus signalBus, Pack pack, bool bigSfx, Action onInitialized)
    {
        this.signalBus = signalBus;
        Pack = pack;
        this.bigSfx = bigSfx;
        this.Rect.Stretch();
        Load(pack, () =>
        {
            IsInitialized = true;
            onInitialized();
        });
    }

    public void SetItem(Item? item, int amount)
    {
        shownItems++;
        if (item is null)
            return;
        ItemIcon.SetAndEnable(item.Image);
        ItemName.Text = item.Name;
        Quantity.SetGain(amount, isMoney: item is CurrencyItem, showOne: true, maxValue: LabelMaxAmount);
    }

    /// <summary>Plays the rest of an appearing item's animation at once. Returns false if the item was in its place already.</summary>
    public bool TryFinishAppearing()
    {
        var state = Animator.GetState();
        if (!(state.Is("Show") || state.Is("NextReward")) || state.NormalizedTime >= 1)
            return false;
        Animator.Advance((1 - state.NormalizedTime) * state.Length);
        return true;
    }

    public virtual void CleanUp()
    {
        ItemIcon.Sprite = null;
        Shelf?.Clear();
    }

    public void PutOnShelf() => Shelf?.Fill(shownItems);

    public void SetNextReward() => NextRewardReady?.Invoke();

    public void PlayClaimSfx()
    {
        if (bigSfx)
            PlayBigRewardSfx();
        else
            PlaySmallRewardSfx();
    }

    public void PlaySmallRewardSfx() => Play(SmallReward);

    public void PlayBigRewardSfx()
    {
        Play(Pack is null ? BigReward : BigRewardOf.GetValueOrDefault(Pack.Slug, BigReward));
        if (SecondaryBigReward is { } second)
            Play(second);
    }

    /// <summary>For subclasses that load assets before the view is shown.</summary>
    protected virtual void Load(Pack pack, Action onLoaded) => onLoaded();

    /// <summary>A press while the next item arrives only hurries it, so that none is missed.</summary>
    protected override void OnCreated() => ContinueButton.OnClick(() =>
    {
        var isNextArriving = Animator.GetState().Is("NextReward");
        if (!TryFinishAppearing() || !isNextArriving)
            ContinuePressed?.Invoke();
    });

    private void Play(AudioEventTag tag) => signalBus?.Fire(new Audio.PlayAudioFromTagSignal(this, tag));
}

/// <summary>A claim view that shows the model of the opened pack.</summary>
public sealed class DynamicPackClaimView : PackClaimView
{
    public required Image PackIcon { get; init; }

    /// <summary>The icon of the opened pack.</summary>
    public required Image OpenPackIcon { get; init; }

    public override void CleanUp()
    {
        base.CleanUp();
        PackIcon.Sprite = OpenPackIcon.Sprite = null;
        Pack?.UnloadSprite(this);
        Pack?.UnloadOpenSprite(this);
    }

    protected override void Load(Pack pack, Action onLoaded) => pack.LoadSprite(this, () => pack.LoadOpenSprite(this, () =>
    {
        if (IsDestroyed)
            return;
        PackIcon.Sprite = pack.ClosedImage;
        OpenPackIcon.Sprite = pack.OpenImage;
        onLoaded();
    }));
}
