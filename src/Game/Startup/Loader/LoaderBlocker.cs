/*
 * Waits three seconds after a module begins to start, then fades in a message with buttons to
 * restart or quit. A BlockLoaderSignal begins or ends the wait, and Hide cancels it and removes a
 * visible message. Popups, and modules showing their own progress, hold the wait back.
 */
using System.Collections;

namespace MorvaneWorld.Startup;

/// <summary>
/// Shown when a module takes too long to start. Names the module, and offers to restart or to quit.
/// </summary>
public sealed class LoaderBlocker : Component
{
    private const float Delay = 3f;
    private const float FadeTime = 0.2f;

    private Routine? waiting;
    private IModule? starting;
    private bool isCovered;

    public required CanvasGroup Group { get; init; }

    public required Label Message { get; init; }

    public required Button Retry { get; init; }

    public required Button Quit { get; init; }

    private void Construct(SignalBus signalBus)
    {
        Retry.OnClick(() => signalBus.Fire(new ResetGame()));
        Quit.OnClick(Host.Current.Quit);
        signalBus.Subscribe<BlockLoaderSignal>(OnBlock);
        // Both opening and closing a popup begin the wait anew. A message already visible
        // disappears and returns at the earliest three seconds after the popup has closed.
        signalBus.Subscribe<PopupCoversGame>(popup =>
        {
            isCovered = popup.Value;
            if (starting is { } module)
                Wait(module);
        });
        // These screens say why it takes long.
        signalBus.Subscribe<ShowMaintenanceBlockerSignal>(Hide);
        signalBus.Subscribe<ToggleTimeoutBlockerSignal>(signal =>
        {
            if (signal.ShowBlocker)
                Hide();
        });
        Group.Object.ActiveSelf = false;
    }

    public void Hide()
    {
        // Cleared so that a later popup signal does not begin a wait for a module that is done.
        starting = null;
        waiting?.Stop();
        if (Group.Object.ActiveSelf)
            FadeTo(0f).OnComplete(() => Group.Object.ActiveSelf = false);
    }

    private void OnBlock(BlockLoaderSignal signal)
    {
        if (signal.Block)
            Wait(signal.Module);
        else
            Hide();
    }

    private void Wait(IModule module)
    {
        // Hide stops the previous routine and clears the module, so it must run before both are
        // set.
        Hide();
        starting = module;
        waiting = StartRoutine(WaitAndShow(module));
    }

    private IEnumerator WaitAndShow(IModule module)
    {
        // A reset discards the time gathered so far: after 2 seconds of waiting, one covered frame
        // means nearly 3 more.
        for (var waited = 0f; waited < Delay; waited += Host.Current.Clock.UnscaledFrameTime)
        {
            // Behind a popup, this would only show at its edges.
            if (isCovered || module is IShowsProgress { IsShowingProgress: true })
                waited = 0f;
            yield return null;
        }

        var name = Texts.Translate(module.InitializationText);
        Message.Text = Texts.Translate("UI/LOADER/SLOW").Replace("#0", name.Length > 0 ? name : module.GetType().Name);
        Group.Object.ActiveSelf = true;
        FadeTo(1f);
    }

    private Tween FadeTo(float alpha)
    {
        // A fade-out still running would pull the alpha back down while the message appears.
        Host.Current.Tweens.Kill(Group);
        return Group.FadeTo(alpha, FadeTime);
    }
}
