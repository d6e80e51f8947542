using MorvaneWorld.Player;

namespace MorvaneWorld.Hud;

/// <summary>The player's name, level and progress to the next level.</summary>
public sealed class MapPlayerView : Component
{
    [Inject] private IPlayerData player = null!;
    [Inject] private ICharacterProgression progression = null!;
    private (int Level, float Progress) shown;

    public required Label Level { get; init; }

    public required Label Name { get; init; }

    public required Bar ProgressBar { get; init; }

    private void Construct(SignalBus signalBus)
    {
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        signalBus.Subscribe<PlayerNameUpdatedSignal>(Refresh);
        Refresh();
        player.PlayerLevelUp += OnLevelUp;
        Own(new ActionDisposable(() => player.PlayerLevelUp -= OnLevelUp));
    }

    /// <summary>Polled, because there is no signal for experience without a level-up.</summary>
    protected override void OnUpdate()
    {
        var now = GetProgress();
        if (now == shown)
            return;
        if (now.Level != shown.Level)
            ProgressBar.Value = 0;
        shown = now;
        WhenInSight.Play(ProgressBar, () => ProgressBar.MoveTo(shown.Progress));
    }

    private (int Level, float Progress) GetProgress()
    {
        var level = progression.GetLevel();
        return (level, progression.IsMaxLevel(level)
            ? 1
            : (float)progression.GetCurrentLeveLExperience() / Math.Max(progression.GetNextLevelRequiredExperience(), 1));
    }

    private void OnGameStarted(OnGameStarted signal)
    {
        Refresh();
        shown = GetProgress();
        ProgressBar.Value = shown.Progress;
    }

    private void OnLevelUp(int level) => Refresh();

    private void Refresh()
    {
        Level.Text = player.GetLevel().ToString(Texts.Culture);
        Name.Text = LocalizationHelper.NameOrSubstitute(player.PlayerName);
    }
}
