using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

/// <summary>The first tab of the character panel: the avatar with name, level and statistics.</summary>
public sealed class CharacterDetailsPanel : SlidingSubPanel
{
    [Inject] private ICharacterProgression progression = null!;
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IWorldProgress worldProgress = null!;

    public required SpinnablePlayer SpinnablePlayer { get; init; }

    public required MorvanePathUISettings MorvanePathUISettings { get; init; }

    public required PlayerEmblem Emblem { get; init; }

    public required Label NameText { get; init; }

    public required Label LevelText { get; init; }

    public required Label ExperienceText { get; init; }

    public required Bar LevelFill { get; init; }

    public required IReadOnlyList<StatBar> StatBars { get; init; }

    public override void OnShow(object? data)
    {
        NameText.Text = LocalizationHelper.NameOrSubstitute(playerData.PlayerName);
        Emblem.Show(MorvanePathUISettings.GetRankSpriteSet(worldProgress.CurrentMorvaneRank?.Type).Emblem);
        SpinnablePlayer.ToggleRender(true);
        SpinnablePlayer.Toggle(IsInView);
        SpinnablePlayer.DefaultCamera();
        RefreshExperience();
        foreach (var bar in StatBars)
            bar.UpdateValue();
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
        SpinnablePlayer.ToggleRender(false);
        Emblem.Release();
        foreach (var bar in StatBars)
            bar.ClearItem();
    }

    public override void OnClose() => OnHide();

    private void Construct(SignalBus signalBus) =>
        signalBus.Subscribe<PlayerNameUpdatedSignal>(update => NameText.Text = update.NewName);

    private void RefreshExperience()
    {
        var level = playerData.GetLevel();
        var current = progression.GetCurrentLeveLExperience();
        var next = progression.GetNextLevelRequiredExperience();
        var isMax = progression.IsMaxLevel(level);
        LevelText.Text = $"{Texts.Translate("COMMON/LEVEL")} {level}";
        LevelFill.Value = isMax || next == 0 ? 1 : (float)current / next;
        ExperienceText.Object.ActiveSelf = !isMax;
        ExperienceText.Text = string.Create(Texts.Culture, $"{current:n0} / {next:n0} {Texts.Translate("UI/PANELS/CHARACTER/XP")}");
    }
}
