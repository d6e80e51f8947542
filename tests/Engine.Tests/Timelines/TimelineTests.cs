/*
 * Checks that a timeline director moves bound objects, fires markers and reports its end. The
 * timeline lasts one second and has two tracks: one writes the time into the X of a transform, so
 * its position shows which time was applied last, and the other only carries markers. Markers and
 * the stop event go to one shared list, which shows their order. Frames of 0.1 seconds move the
 * director on.
 */
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Tests.Engine.Timelines;

public sealed class TimelineTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    private sealed record Caption(double Time, string Text) : TimelineMarker(Time);

    private sealed class Slide : TimelineTrack
    {
        public override TrackPlayback Begin() => new Playback();

        private sealed class Playback : TrackPlayback
        {
            /// <summary>
            /// Does nothing for a track that is bound to no object or to something other than a
            /// transform.
            /// </summary>
            public override void Process(object? bound, double time)
            {
                if (bound is Transform transform)
                    transform.Position = new((float)time, 0, 0);
            }
        }
    }

    /// <summary>
    /// Sits on the director's own object, where it receives the markers of both tracks. The cast
    /// requires each marker to be a Caption.
    /// </summary>
    private sealed class Listener : Component, IMarkerReceiver
    {
        public required List<string> Heard { get; init; }

        public void OnNotify(TimelineMarker marker) => Heard.Add(((Caption)marker).Text);
    }

    /// <summary>
    /// Spreads the markers over both tracks, so their times interleave: 0 and 0.95 on one, 0.5 and
    /// 1 on the other. The director is returned without being started.
    /// </summary>
    private (TimelineDirector Director, Transform Moved) Build()
    {
        game.Frame();
        var slide = new Slide { Markers = [new Caption(0, "begin"), new Caption(0.95, "late")] };
        var captions = new MarkerTrack { Markers = [new Caption(0.5, "middle"), new Caption(1, "end")] };
        var director = new SceneObject("director").Add(new TimelineDirector { Timeline = new Timeline("comic", 1, slide, captions) });
        director.Object.Add(new Listener { Heard = heard });
        director.Stopped += () => heard.Add("stopped");
        var moved = new SceneObject("picture").Transform;
        director.Bind(slide, moved);
        return (director, moved);
    }

    [Fact]
    public void Timeline_moves_its_targets_and_fires_each_marker_once()
    {
        var (director, moved) = Build();
        director.Play();
        game.Frames(4, 0.1);
        Assert.Equal(0.4f, moved.Position.X, 3);
        director.Pause();
        game.Frames(5, 0.1);
        // The five paused frames would have added 0.5 seconds.
        Assert.Equal(0.4, director.Time, 3);
        director.Play();
        // 0.4 + 0.8 is past the end, so the time must stop at exactly 1. Playing on after a pause
        // does not fire "begin" again, and the markers at 0.95 and 1 fire in order although one
        // step passes both.
        game.Frames(8, 0.1);
        Assert.Equal(["begin", "middle", "late", "end", "stopped"], heard);
        Assert.Equal(1f, moved.Position.X);
        Assert.Equal(DirectorState.Stopped, director.State);

        heard.Clear();
        director.Play();
        // Stops the director at once. No frame has run since Play, so not even the marker at 0 has
        // fired.
        director.Object.ActiveSelf = false;
        Assert.Equal(["stopped"], heard);
    }

    /// <summary>
    /// Setting the time to 0.9 passes over "begin" and "middle" silently; only markers reached by
    /// playing on are fired. With Hold the director stays at the end and sends no stop event.
    /// </summary>
    [Fact]
    public void Jump_fires_no_markers_and_held_timeline_keeps_playing()
    {
        var (director, moved) = Build();
        director.Wrap = DirectorWrap.Hold;
        director.Play();
        director.Time = 0.9;
        game.Frames(5, 0.1);
        Assert.Equal(["late", "end"], heard);
        Assert.Equal(DirectorState.Playing, director.State);

        director.Time = 0.25;
        // Applies the new time to the bound objects at once, without a frame.
        director.Evaluate();
        Assert.Equal(0.25f, moved.Position.X);
    }
}
