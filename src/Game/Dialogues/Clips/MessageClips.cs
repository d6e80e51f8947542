/*
 * Turns points in a sequence into global messages on the sequence's root. Each concrete clip hands
 * a message name, and where needed a data record, to MessageClip, which sends both on entry.
 * PhraseEvent also sends a second message on exit, so its Length sets the period between the two.
 * A payload is built once, together with its clip, so a clip that is entered again sends the same
 * instance.
 */
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Dialogues;

/// <summary>Messages that sequences send to the <see cref="DialogSequenceHandler"/>.</summary>
public static class GlobalMessagesNames
{
    public const string CUTSCENE_START = Sequence.StartedMessage;
    public const string PHRASE_START = "phrase_start";
    public const string PHRASE_END = "phrase_end";
    public const string TOGGLE_SSFX = "toggle_ssfx";
    public const string TRIGGER_SSFX = "trigger_ssfx";
    public const string PLAY_AMBIENT = "play_ambient";
    public const string STOP_AMBIENT = "stop_ambient";
    public const string REFRESH_SHADOW = "refresh_shadow";
}

public sealed record PlayAmbientTrackData(int TrackId);

public sealed record ScreenEffectToggleData(string AssetAddress, bool Active);

public sealed record ScreenEffectTriggerData(string AssetAddress, string TriggerName)
{
    /// <summary>
    /// Computed from TriggerName at each read, so that the hash cannot differ from the name in a
    /// changed copy of the record.
    /// </summary>
    public int TriggerHash => Animator.Hash(TriggerName);
}

/// <summary>Sends a message when the clip starts.</summary>
public abstract class MessageClip(string message, object? value = null) : SequenceClip
{
    /// <summary>
    /// A subclass that overrides this must call the base method, or its message is not sent.
    /// </summary>
    protected override void OnEnter() => Root.SendGlobalMessage(message, value);
}

/// <summary>The period in which a message of a dialog node is shown.</summary>
public sealed class PhraseEvent() : MessageClip(GlobalMessagesNames.PHRASE_START)
{
    public override float Length { get; set; } = 1;

    protected override void OnExit() => Root.SendGlobalMessage(GlobalMessagesNames.PHRASE_END);
}

public sealed class PlayAmbientTrackEvent(int trackId) : MessageClip(GlobalMessagesNames.PLAY_AMBIENT, new PlayAmbientTrackData(trackId));

public sealed class StopAmbientEvent() : MessageClip(GlobalMessagesNames.STOP_AMBIENT);

public sealed class RefreshShadowEvent() : MessageClip(GlobalMessagesNames.REFRESH_SHADOW);

public sealed class ToggleScreenEffectEvent(string address, bool active)
    : MessageClip(GlobalMessagesNames.TOGGLE_SSFX, new ScreenEffectToggleData(address, active));

public sealed class ScreenEffectTriggerEvent(string address, string triggerName)
    : MessageClip(GlobalMessagesNames.TRIGGER_SSFX, new ScreenEffectTriggerData(address, triggerName));
