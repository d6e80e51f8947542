/*
 * Fills the avatar tab in OnShow and then keeps it current in two ways. Level and experience are
 * polled: each update compares the player's progress with the pair last drawn, and RefreshProgress
 * redraws and stores it. A new name arrives by signal, even while the panel is closed. OnHide
 * clears the stored pair, which stops the polling, and releases the avatar's rendering, the
 * portrait and the statistics.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The first tab of the character panel: the avatar with name, level and statistics.</summary>
public sealed class CharacterDetailsPanel : SlidingSubPanel
{
    [Inject] private ICharacterProgression progression = null!;
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IWorldProgress worldProgress = null!;

    /// <summary>What the panel shows, or null while it is closed.</summary>
    private (int Level, int Experience)? shown;

    public required SpinnablePlayer SpinnablePlayer { get; init; }

    public required MorvanePathUISettings MorvanePathUISettings { get; init; }

    public required PlayerEmblem Emblem { get; init; }

    public required Label NameText { get; init; }

    public required Label LevelText { get; init; }

    public required Label ExperienceText { get; init; }

    public required Bar LevelFill { get; init; }

    public required IReadOnlyList<StatBar> StatBars { get; init; }

    private (int Level, int Experience) Progress => (playerData.GetLevel(), progression.GetCurrentLeveLExperience());

    public override void OnShow(object? data)
    {
        NameText.Text = LocalizationHelper.NameOrSubstitute(playerData.PlayerName);
        SpinnablePlayer.ToggleRender(true);
        // Must follow ToggleRender, which ends by switching the area on; this sets it back to off
        // if the tab is out of view.
        SpinnablePlayer.Toggle(IsInView);
        SpinnablePlayer.DefaultCamera();
        RefreshProgress();
    }

    public override void OnSlide(bool isInView)
    {
        base.OnSlide(isInView);
        if (!isInView)
            SpinnablePlayer.ResetRotation();
        SpinnablePlayer.Toggle(isInView);
    }

    public override void OnHide()
    {
        shown = null;
        SpinnablePlayer.ToggleRender(false);
        Emblem.Release();
        foreach (var bar in StatBars)
            bar.ClearItem();
    }

    /// <summary>
    /// Harmless after a hide: ToggleRender returns early when this screen is no longer rendering.
    /// </summary>
    public override void OnClose() => OnHide();

    /// <summary>The player can gain experience while the panel is open, for example by what was reported from a fight.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Null means closed. Comparing both numbers also catches a new level at which the
        // experience happens to be the same.
        if (shown is { } before && before != Progress)
            RefreshProgress();
    }

    private void Construct(SignalBus signalBus) =>
        signalBus.Subscribe<PlayerNameUpdatedSignal>(update => NameText.Text = update.NewName);

    private void RefreshProgress()
    {
        var (level, current) = Progress;
        shown = (level, current);
        var next = progression.GetNextLevelRequiredExperience();
        var isMax = progression.IsMaxLevel(level);
        LevelText.Text = $"{Texts.Translate("COMMON/LEVEL")} {level}";
        // The bar is full at the highest level. The check for zero prevents a division by zero,
        // and the cast keeps the fraction: 150 of 600 fills 0.25.
        LevelFill.Value = isMax || next == 0 ? 1 : (float)current / next;
        ExperienceText.Object.ActiveSelf = !isMax;
        ExperienceText.Text = $"{Texts.Number(current)} / {Texts.Number(next)} {Texts.Translate("UI/PANELS/CHARACTER/XP")}";
        Emblem.Show(MorvanePathUISettings.GetRankSpriteSet(worldProgress.CurrentMorvaneRank?.Type).Emblem);
        foreach (var bar in StatBars)
            bar.UpdateValue();
    }
}
