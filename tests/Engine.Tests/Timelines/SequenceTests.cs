/*
 * Checks the order in which a sequence calls its clips when time runs, jumps forward or back, or
 * is stopped. Probe clips write each call to a shared list with a sign for its kind, and the tests
 * compare the whole list, so a missing, repeated or misplaced call fails. In manual mode a test
 * sets the time itself; in normal mode the frames move it on.
 */
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Tests.Engine;

public sealed class SequenceTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Jump_enters_and_leaves_each_passed_clip_once_in_order()
    {
        // The clips are given out of order on purpose; they must be entered by start time. "late"
        // and "instant" both start at 2 and keep the order given here.
        var sequence = Play(SequenceUpdateMode.Manual, Clip("late", 2, 1), Clip("long", 0.5f, 9), Clip("early", 1, 1), Clip("instant", 2, 0));
        sequence.CurrentTime = 3;
        // Runs more than one frame, so that a clip entered or left a second time would show up.
        game.Frames(3);
        // "early" ends at 2 and is left before the clips that start at 2 are entered. "instant"
        // has no length but still gets both calls.
        Assert.Equal("+long +early -early +late +instant -instant -late", string.Join(' ', calls));

        calls.Clear();
        sequence.CurrentTime = 1.5f;
        game.Frames(3);
        // Going back from 3 to 1.5, clips are entered at their end and left at their start.
        // "early" lasts from 1 to 2 and stays open, and "long" contains both times and gets no
        // call.
        Assert.Equal("back+late back+instant back-instant back-late back+early", string.Join(' ', calls));
    }

    /// <summary>
    /// The handlers are added after Play and still hear the start message, because it is sent only
    /// with the first update, after the first clip is entered. The sequence ends by itself at 0.5
    /// seconds, so the later Stop must not report a second stop.
    /// </summary>
    [Fact]
    public void Sequence_reports_its_start_after_the_first_update_and_stops_once()
    {
        var sequence = Play(SequenceUpdateMode.Normal, Clip("a", 0, 0.5f));
        sequence.GlobalMessage += (name, _) => calls.Add(name);
        sequence.Stopped += () => calls.Add("stopped");
        game.Frames(60);
        sequence.Stop();
        Assert.Equal(["+a", Sequence.StartedMessage, "-a", "stopped"], calls);
    }

    /// <summary>
    /// The jump to 5 would pass all three clips. Stopping inside the second leaves both open clips,
    /// including the one whose OnEnter is still running, and "never" is not entered.
    /// </summary>
    [Fact]
    public void Clip_can_stop_its_sequence_during_a_jump()
    {
        var stopper = new Probe("stop", calls) { StartTime = 1, Stops = true };
        var sequence = Play(SequenceUpdateMode.Manual, Clip("open", 0, 9), stopper, Clip("never", 2, 1));
        sequence.CurrentTime = 5;
        game.Frames(2);
        Assert.Equal("+open +stop -open -stop", string.Join(' ', calls));
    }

    /// <summary>
    /// "b" would run from 0.6 to 0.7, well within the second that these frames cover, but its track
    /// is off by then.
    /// </summary>
    [Fact]
    public void Deactivated_track_leaves_its_clip_and_enters_no_others()
    {
        var sequence = Play(SequenceUpdateMode.Normal, Clip("a", 0, 0.5f), Clip("b", 0.6f, 0.1f));
        game.Frame();
        sequence.GetTrackOfType<ActionTrack>()!.IsActive = false;
        game.Frames(60);
        Assert.Equal(["+a", "-a"], calls);
        Assert.Null(sequence.GetTrackOfType<SequenceTrack>());
    }

    /// <summary>
    /// Start and length are in seconds; the clip ends at their sum.
    /// </summary>
    private Probe Clip(string name, float start, float length) => new(name, calls) { StartTime = start, Length = length };

    /// <summary>
    /// Puts all clips on one track and starts the sequence, but runs no frame, so a test can still
    /// add handlers or set the time before the first update.
    /// </summary>
    private static Sequence Play(SequenceUpdateMode mode, params SequenceClip[] clips)
    {
        var sequence = new SceneObject("Sequence").Add(new Sequence(new SequenceGroup(new ActionTrack("Track", clips))) { UpdateMode = mode });
        sequence.Play();
        return sequence;
    }

    /// <summary>
    /// Writes "+" and "-" for entering and leaving forwards, and the same with "back" in front for
    /// backwards.
    /// </summary>
    private sealed class Probe(string name, List<string> calls) : SequenceClip
    {
        public bool Stops { get; init; }

        protected override void OnEnter()
        {
            calls.Add("+" + name);
            if (Stops)
                Root.Stop();
        }

        protected override void OnExit() => calls.Add("-" + name);

        protected override void OnReverseEnter() => calls.Add("back+" + name);

        protected override void OnReverse() => calls.Add("back-" + name);
    }
}
