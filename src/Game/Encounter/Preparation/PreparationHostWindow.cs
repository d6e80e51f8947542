namespace MorvaneWorld.Encounter;

/// <summary>
/// A window that contains a preparation screen. After the fight button it accepts no input, but stays visible until the screen is black. The
/// back key cannot close it then, so it closes itself if the fight is cancelled.
/// </summary>
public abstract class PreparationHostWindow<T> : Window<T> where T : class, IWindowContent
{
    private bool interrupted;
    private bool endWasAnnounced;

    public required CombatPreparationController Controller { get; init; }

    /// <summary>True until the window is closed, also while another one hides it.</summary>
    protected bool IsOpen { get; private set; }

    /// <summary>True from the press of the fight button until the window is closed.</summary>
    protected bool IsWaitingForFight => IsOpen && !interrupted;

    public override bool HasRemainingGUIToClose() => Controller.ItemsList.IsOpen;

    public override bool CloseRemainingGUIElement()
    {
        Controller.ItemsList.Toggle(false);
        return true;
    }

    protected override void OnInitialized()
    {
        Controller.OnFightButtonClicked += () =>
        {
            interrupted = false;
            IsShownNow = false;
            BeginHiding();
        };
        SignalBus.Subscribe<CombatPreparationEndedSignal>(OnPreparationEnded);
    }

    protected override void LoadData(T data)
    {
        IsOpen = true;
        interrupted = true;
        endWasAnnounced = false;
        Controller.Close();
    }

    protected override void CleanUp()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Controller.Close();
        if (!endWasAnnounced)
            SignalBus.SafeFire(new CombatPreparationEndedSignal(interrupted));
    }

    private void OnPreparationEnded(CombatPreparationEndedSignal signal)
    {
        if (!IsOpen || !signal.IsInterrupted)
            return;
        endWasAnnounced = true;
        ForceClose();
    }
}
