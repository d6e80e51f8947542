/*
 * Turns each PlayGuiSfxSignal into PlayAudioSignals: the listener's group selects a sound set, the
 * set selects tags, and the manager resolves each tag to an audio event.
 */
using System.Globalization;

namespace MorvaneWorld.Ui;

/// <summary>Plays sounds for the pointer events of widgets.</summary>
public sealed class GuiSfxController : Component
{
    [Inject] private GuiSfxManager manager = null!;
    [Inject] private SignalBus signalBus = null!;

    public void Construct()
    {
        // Fills the manager's lookups first; until then GetHelper finds no group.
        manager.Register();
        signalBus.Subscribe<PlayGuiSfxSignal>(OnPlay);
    }

    private void OnPlay(PlayGuiSfxSignal signal)
    {
        var groupId = signal.GuiSfxListener.GroupId;
        if (manager.GetHelper(groupId) is not { } helper)
            return;
        foreach (var tag in helper.GetAudioEventTags(signal.GuiSfxListener, signal.InputType, signal.Interactable))
        {
            // Skips unregistered tags and continues.
            if (manager.GetAudioEvent(tag) is { } audio)
                signalBus.Fire(new PlayAudioSignal(audio, groupId.ToString(CultureInfo.InvariantCulture)));
        }
    }
}
