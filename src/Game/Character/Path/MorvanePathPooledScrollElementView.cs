/*
 * Draws one level of the path in a pooled view. OnSpawned sets up road, portrait, rank and loot
 * box, then takes a slot for each passive reward from a pool of its own and shows it in its final
 * state. The unlock animation is separate: SetUnlockAnimationsPending greys the slots, and
 * ToggleUnlocksClaimed starts a chain in which the end of one slot's animation starts the next.
 * ShowPlayer also works alone, to move the portrait without a new spawn.
 */
using System.Globalization;
using MorvaneWorld.Alchemy;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>One level of the path: road segment, milestone and rewards.</summary>
public sealed class MorvanePathPooledScrollElementView : PooledScrollElementView<MorvanePathPooledScrollElementData>
{
    private readonly List<MorvanePathPassRewardSlot> unlockSlots = [];
    [Inject] private IWorldProgress worldProgress = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<MorvanePathPassRewardSlot, Item> pool = null!;

    public required Image Background { get; init; }

    public required Image Pattern { get; init; }

    public required Image Bar { get; init; }

    /// <summary>The road from the milestone to the next level, and its highlight, shown if the player has passed this level.</summary>
    public required (SceneObject Road, SceneObject Glow) TopLine { get; init; }

    public required SceneObject BottomLineGlow { get; init; }

    public required SceneObject LevelCircleGlow { get; init; }

    public required Label LevelText { get; init; }

    public required PlayerEmblem PlayerEmblem { get; init; }

    public required Button RankButton { get; init; }

    public required Image RankArt { get; init; }

    public required Label RankText { get; init; }

    public required SceneObject RankClaimedIcon { get; init; }

    public required Grid UnlocksParent { get; init; }

    public required Template UnlockTemplate { get; init; }

    public required PathLootBox LootBox { get; init; }

    public IReadOnlyList<MorvanePathPassRewardSlot> UnlockSlots => unlockSlots;

    public override void OnSpawned(MorvanePathPooledScrollElementData values, IPool pool)
    {
        base.OnSpawned(values, pool);
        Object.Name = $"Level {values.Level}";
        if (!values.Settings.IsSideways)
            RectTransform.Height = values.Size;
        ShowRoad(values);
        ShowPlayer();
        ShowRank(values);
        LootBox.Show(values);
        UnlocksParent.Object.ActiveSelf = values.PassiveRewards.Count > 0;
        // Seven rewards with a row length of 5 give 5 columns upwards, but a single row of 7
        // sideways. The lower bound applies when there are no rewards; the row length must be at
        // least 1, or Clamp throws.
        UnlocksParent.Columns = Math.Clamp(
            values.PassiveRewards.Count, 1, values.Settings.IsSideways ? int.MaxValue : values.Settings.UnlockRowLength);
        // This is the view's own pool of reward slots, not the parameter, which is the pool of the
        // view itself. The order of the rewards is also the order of the unlock chain.
        unlockSlots.AddRange(values.PassiveRewards.Select(reward => this.pool.Spawn(reward, UnlocksParent.Transform)));
        foreach (var slot in unlockSlots)
        {
            slot.ToggleClaimed(values.IsReached, fastForward: true);
            // The amount is the sum over the level's bundles: gains of 2 and 3 for one statistic
            // read "+5".
            if (slot.HeldItem is BasicStat stat)
                slot.NameLabel!.Text = $"{stat.Name} +{values.StatGains[stat]}";
        }
    }

    public override void OnDespawned()
    {
        // Returning the slots also stops their animations, and with them an unlock chain that is
        // still running.
        pool.DespawnAll();
        unlockSlots.Clear();
        LootBox.Release();
        PlayerEmblem.Release();
    }

    /// <summary>Shows the rewards in grey until <see cref="ToggleUnlocksClaimed"/> is called.</summary>
    public void SetUnlockAnimationsPending() => unlockSlots.ForEach(slot => slot.ToggleClaimed(false, fastForward: true));

    /// <summary>Plays the unlock animations of the rewards, one after the other.</summary>
    public void ToggleUnlocksClaimed()
    {
        // Greying a slot ends its animation without its callback, so a second call restarts the
        // chain instead of running two side by side.
        SetUnlockAnimationsPending();
        Unlock(0);
    }

    /// <summary>Shows the player's portrait beside the milestone of their level, or on the road from there to the next one.</summary>
    public void ShowPlayer()
    {
        // Upwards, only the section of the achieved level has the portrait. Sideways, a place in
        // the data decides, and two neighbouring sections can have one.
        PlayerEmblem.Object.ActiveSelf = Data!.Settings.IsSideways ? Data.PlayerPlace is not null : Data.Level == Data.AchievedLevel;
        if (!PlayerEmblem.Object.ActiveSelf)
            return;
        PlayerEmblem.Show(Data.Settings.GetRankSpriteSet(worldProgress.CurrentMorvaneRank?.Type).Emblem);
        var place = (RectTransform)PlayerEmblem.Transform;
        // Upwards there is no place in the data, and the portrait keeps its horizontal position.
        place.AnchoredPosition = place.AnchoredPosition with { X = Data.PlayerPlace ?? place.AnchoredPosition.X };
    }

    private void Construct(Container container)
    {
        pool = new(container, new PoolPlan(UnlockTemplate, Root: Transform));
        // Reads the level at the click, as the view is reused. The rank can't be null here,
        // because the button is hidden for a level that shows no rank.
        RankButton.OnClick(() => signalBus.SafeFire(new ShowWindow(
            new InventoryItemData(Data!.MorvaneRankItem!, LocalItemEffect: false, ComesFromType.MorvanePathPooledScrollElementView_OnSpawned),
            hideCurrentWindow: true)));
    }

    private void Unlock(int index)
    {
        if (index >= unlockSlots.Count)
            return;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, index == 0 ? AudioEventTag.PathSkillUnlockMain : AudioEventTag.PathSkillUnlockNext));
        // For a level not yet reached the slots stay grey, yet the chain still runs to its end.
        unlockSlots[index].ToggleClaimed(Data!.IsReached, fastForward: false, () => Unlock(index + 1));
    }

    private void ShowRoad(MorvanePathPooledScrollElementData data)
    {
        var look = data.RankSpritesSet;
        var isTop = data.Level == data.ScrollSize;
        var spacer = data.Settings.SpacerSize;
        Background.Color = look.BackgroundColor;
        Pattern.Sprite = look.BackgroundPattern;
        Bar.Sprite = look.Bar;
        // Start faces the previous level, end the next one. With a spacer of 40, level 1 of 30
        // gives (-40, -1), level 2 gives (0, -1) and level 30 gives (0, -40).
        var (start, end) = (data.Level == 1 ? -spacer : 0, isTop ? -spacer : -1);
        Background.Rect.Stretch(data.Settings.IsSideways ? new Edges(start, 0, end, 0) : new Edges(0, end, 0, start));
        TopLine.Road.ActiveSelf = !isTop;
        // Strictly less, unlike IsReached: at achieved level 5, the milestone of level 5 and the
        // road leading to it glow, but not the road onwards to level 6.
        TopLine.Glow.ActiveSelf = data.Level < data.AchievedLevel;
        BottomLineGlow.ActiveSelf = LevelCircleGlow.ActiveSelf = data.IsReached;
        LevelText.Text = data.Level.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowRank(MorvanePathPooledScrollElementData data)
    {
        RankButton.Transform.Parent!.Object.ActiveSelf = data.ShowsRank;
        RankArt.Sprite = data.RankSpritesSet.BackgroundArt;
        RankArt.IsGrey = !data.IsReached;
        RankText.Text = data.MorvaneRankItem?.Name ?? "";
        RankText.Alpha = data.IsReached ? 1 : 0.6f;
        RankClaimedIcon.ActiveSelf = data.IsReached;
    }
}
