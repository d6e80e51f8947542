/*
 * Refreshes a bound shadow from a timeline: Prepare rearms the flag, and the first Process call
 * that finds a shadow uses it up.
 */
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Investigations;

/// <summary>Updates the ground shadow of the bound <see cref="InvestigationConfig"/> once per play.</summary>
public sealed class RefreshShadowTrack : TimelineTrack
{
    public override TrackPlayback Begin() => new Playback();

    private sealed class Playback : TrackPlayback
    {
        private bool played;

        public override void Prepare() => played = false;

        public override void Process(object? bound, double time)
        {
            // Without a bound shadow the flag stays false, so a later call tries again.
            if (played || bound is not InvestigationConfig { DrawTargetObject: { } shadow })
                return;
            played = true;
            shadow.RefreshShadow();
        }
    }
}
