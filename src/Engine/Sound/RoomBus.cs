/*
 * Gathers one block of sound in two buffers and passes it through a Room, which keeps the state of
 * a reverb and a single echo. Within a block, Add may run many times; Finish then mixes the echoes
 * into a group and empties the buffers. Setting Plan replaces the room, while the previous one
 * rings on with silent input until its tail is over.
 */
namespace MorvaneWorld.Engine.Sound;

/// <summary>Collects the sounds of all groups that are heard in the current place, and returns their echoes.</summary>
internal sealed class RoomBus
{
    private readonly float[] left = new float[Mixer.BlockSize];
    private readonly float[] right = new float[Mixer.BlockSize];
    private Room? current;
    private Room? last;
    private bool hasSound;

    public RoomPlan? Plan
    {
        get => current?.Plan;
        set
        {
            // Only one former room is kept, so another change during its tail cuts that tail off.
            last = current;
            current = value is null ? null : new Room(value);
        }
    }

    public void Add(ReadOnlySpan<float> soundLeft, ReadOnlySpan<float> soundRight)
    {
        if (current is null)
            return;
        hasSound = true;
        for (var i = 0; i < soundLeft.Length; i++)
        {
            left[i] += soundLeft[i];
            right[i] += soundRight[i];
        }
    }

    /// <summary>Mixes the echoes into a group.</summary>
    public void Finish(int count, MixerGroup output)
    {
        current?.Mix(left.AsSpan(0, count), right.AsSpan(0, count), hasSound, output);
        hasSound = false;
        left.AsSpan(0, count).Clear();
        // Must happen before the last room is mixed, because it reads the same buffers as its
        // silent input.
        right.AsSpan(0, count).Clear();
        // Its echoes fade while the next place is heard already.
        last?.Mix(left.AsSpan(0, count), right.AsSpan(0, count), hasSound: false, output);
        if (last is { IsSilent: true })
            last = null;
    }

    private sealed class Room(RoomPlan plan)
    {
        private readonly Reverb reverb = new(plan.Seconds, plan.Size, plan.Dullness);
        private readonly float[] echoLeft = new float[(int)(plan.EchoDelay * SoundClip.Rate) + 1];
        private readonly float[] echoRight = new float[(int)(plan.EchoDelay * SoundClip.Rate) + 1];
        private int place;
        /// <summary>
        /// Infinite, so that a new room does no work until its first sound.
        /// </summary>
        private float secondsOfSilence = float.PositiveInfinity;

        public RoomPlan Plan => plan;

        /// <summary>Whether the last echo has faded.</summary>
        public bool IsSilent => secondsOfSilence > plan.Seconds * 1.5f + plan.EchoDelay;

        public void Mix(ReadOnlySpan<float> soundLeft, ReadOnlySpan<float> soundRight, bool hasSound, MixerGroup output)
        {
            // With Seconds = 2 and EchoDelay = 0.25, the room keeps running for 3.25 s after the
            // last block with sound.
            secondsOfSilence = hasSound ? 0f : secondsOfSilence + (float)soundLeft.Length / SoundClip.Rate;
            if (IsSilent)
                return;
            output.HasSound = true;
            for (var i = 0; i < soundLeft.Length; i++)
            {
                echoLeft[place] = soundLeft[i];
                echoRight[place] = soundRight[i];
                // After this step, place is at the oldest entry: a delay of 0.25 s gives 12,001
                // entries and reads 12,000 samples back. Without a delay, the only entry is the
                // sample just written.
                place = place + 1 == echoLeft.Length ? 0 : place + 1;
                var (tailLeft, tailRight) = reverb.Next(soundLeft[i], soundRight[i]);
                // The single echo returns from the other side.
                output.Left[i] += tailLeft * plan.Wet + echoRight[place] * plan.Echo;
                output.Right[i] += tailRight * plan.Wet + echoLeft[place] * plan.Echo;
            }
        }
    }
}
