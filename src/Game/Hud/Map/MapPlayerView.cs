using MorvaneWorld.Player;

namespace MorvaneWorld.Hud;

/// <summary>The player's name, level and progress to the next level.</summary>
public sealed class MapPlayerView : Component
{
    [Inject] private IPlayerData player = null!;
    [Inject] private ICharacterProgression progression = null!;
    private float shownProgress = -1;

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
        var progress = progression.IsMaxLevel(progression.GetLevel())
            ? 1
            : (float)progression.GetCurrentLeveLExperience() / Math.Max(progression.GetNextLevelRequiredExperience(), 1);
        if (progress == shownProgress)
            return;
        shownProgress = progress;
        ProgressBar.MoveTo(progress);
    }

    private void OnGameStarted(OnGameStarted signal) => Refresh();

    private void OnLevelUp(int level) => Refresh();

    private void Refresh()
    {
        Level.Text = player.GetLevel().ToString(Texts.Culture);
        Name.Text = LocalizationHelper.NameOrSubstitute(player.PlayerName);
    }
}
