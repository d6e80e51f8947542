namespace MorvaneWorld.Account;

/// <summary>The sign-in over the loading screen, when there is no window manager yet.</summary>
public interface IPreGameLoginView
{
    event Action<LoginMethod>? Chosen;

    bool IsShowing { get; }

    void Show();

    void Close();
}

/// <summary>
/// Shows the sign-in over the loading screen or as a window, and switches between the two when the game starts meanwhile.
/// </summary>
public sealed class LoginWindowAdapter
{
    private readonly LoginWindow.Content content = new();
    private readonly SignalBus signalBus;
    private readonly IPreGameLoginView preGameView;

    public LoginWindowAdapter(SignalBus signalBus, IPreGameLoginView preGameView)
    {
        this.signalBus = signalBus;
        this.preGameView = preGameView;
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
    }

    public void Show(bool gameStarted)
    {
        if (gameStarted)
            signalBus.Fire(new ShowWindow(content, hideCurrentWindow: true));
        else
            preGameView.Show();
    }

    private void OnGameStarted()
    {
        if (!preGameView.IsShowing)
            return;
        preGameView.Close();
        signalBus.Fire(new ShowWindow(content));
    }
}
