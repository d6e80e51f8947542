namespace MorvaneWorld.Engine.Sound;

/// <summary>
/// One playing clip. The main clip follows the parameters of its source. A one-shot keeps those of its start, because the next one may set
/// others while it still rings.
/// </summary>
internal sealed class Voice(SoundSource source, SoundClip clip, float scale, bool isOneShot)
{
    private readonly float startVolume = source.Volume;
    private readonly float startPitch = source.Pitch;
    private readonly float startPan = source.Pan;
    private MixerGroup? ownGroup = source.Group;
    private double place;
    private float leftFactor = float.NaN;
    private float rightFactor;

    public SoundClip Clip { get; } = clip;

    public bool IsOneShot { get; } = isOneShot;

    public bool IsPaused { get; set; }

    public bool IsStopping { get; private set; }

    public bool IsEnded { get; private set; }

    /// <summary>Whether it has not started yet, after <see cref="StartAfter"/>.</summary>
    public bool IsWaiting => place < 0;

    /// <summary>Seconds into the clip, negative while it is waiting.</summary>
    public float Position
    {
        get => (float)(place / SoundClip.Rate);
        set => place = Math.Clamp(value, 0f, Clip.Length) * (double)SoundClip.Rate;
    }

    public MixerGroup? Group => IsOneShot || IsStopping ? ownGroup : source.Group;

    private float Volume => Math.Clamp(IsOneShot ? startVolume : source.Volume, 0f, 1f) * Math.Clamp(source.Fade, 0f, 1f) * scale;

    /// <summary>
    /// Fades out within one block to avoid a click. It stays in its group, which may be muted: the source can change to another one at once.
    /// </summary>
    public void Stop()
    {
        ownGroup = Group;
        IsStopping = true;
    }

    /// <summary>Starts when another voice reaches a position. If that has passed, the clip is entered as if it had started then.</summary>
    public void StartAfter(Voice leader, float position) => place = leader.place - Math.Round(position * (double)SoundClip.Rate);

    /// <summary>Mixes its next samples into the output.</summary>
    public void Mix(Span<float> left, Span<float> right, float groupPitch)
    {
        var volume = IsStopping ? 0f : Volume;
        var pan = Math.Clamp(IsOneShot ? startPan : source.Pan, -1f, 1f);
        var toLeft = volume * MathF.Min(1f, 1f - pan);
        var toRight = volume * MathF.Min(1f, 1f + pan);
        if (float.IsNaN(leftFactor))
        {
            leftFactor = toLeft;
            rightFactor = toRight;
        }

        var stepLeft = (toLeft - leftFactor) / left.Length;
        var stepRight = (toRight - rightFactor) / left.Length;
        var speed = Speed(groupPitch);
        var done = 0;
        var isMissing = false;
        while (done < left.Length && !IsEnded)
        {
            var fromLeft = leftFactor + stepLeft * done;
            var fromRight = rightFactor + stepRight * done;
            if (IsWaiting)
            {
                var missing = (int)Math.Min(left.Length - done, Math.Ceiling(-place / speed));
                place += missing * speed;
                done += missing;
                continue;
            }

            if (Clip.Samples is not { } samples)
            {
                // It is still being synthesised, and will fade in as soon as it is finished.
                isMissing = true;
                place += (left.Length - done) * speed;
                done = left.Length;
            }
            else if (speed == 1.0 && place == Math.Floor(place))
            {
                done += Copy(samples, left[done..], right[done..], fromLeft, fromRight, stepLeft, stepRight);
            }
            else
            {
                done += Stretch(samples, left[done..], right[done..], fromLeft, fromRight, stepLeft, stepRight, speed);
            }

            WrapOrEnd();
        }

        leftFactor = isMissing ? 0f : toLeft;
        rightFactor = isMissing ? 0f : toRight;
        IsEnded |= IsStopping;
    }

    /// <summary>Advances the position without mixing.</summary>
    public void Skip(double seconds, float groupPitch)
    {
        place += seconds * SoundClip.Rate * Speed(groupPitch);
        WrapOrEnd();
        IsEnded |= IsStopping;
    }

    private double Speed(float groupPitch) => Math.Clamp((IsOneShot ? startPitch : source.Pitch) * groupPitch, 0.01f, 16f);

    private void WrapOrEnd()
    {
        var length = Clip.Count;
        if (place < length)
            return;
        if (!IsOneShot && source.Loop && length > 0)
            place %= length;
        else
            IsEnded = true;
    }

    private int Copy(
        ClipSamples samples, Span<float> left, Span<float> right, float fromLeft, float fromRight, float stepLeft, float stepRight)
    {
        var start = (int)place;
        var count = Math.Min(left.Length, Clip.Count - start);
        var ownLeft = samples.Left.Slice(start, count);
        var ownRight = samples.Right.Slice(start, count);
        for (var i = 0; i < count; i++)
        {
            left[i] += ownLeft[i] * ClipSamples.Step * (fromLeft + stepLeft * i);
            right[i] += ownRight[i] * ClipSamples.Step * (fromRight + stepRight * i);
        }

        place += count;
        return count;
    }

    private int Stretch(
        ClipSamples samples, Span<float> left, Span<float> right, float fromLeft, float fromRight, float stepLeft, float stepRight,
        double speed)
    {
        var allLeft = samples.Left;
        var allRight = samples.Right;
        var length = allLeft.Length;
        var count = (int)Math.Min(left.Length, Math.Ceiling((length - place) / speed));
        var at = place;
        for (var i = 0; i < count; i++)
        {
            var index = Math.Min((int)at, length - 1);
            var next = index + 1 < length ? index + 1 : source.Loop ? 0 : index;
            var part = (float)(at - index);
            left[i] += (allLeft[index] + (allLeft[next] - allLeft[index]) * part) * ClipSamples.Step * (fromLeft + stepLeft * i);
            right[i] += (allRight[index] + (allRight[next] - allRight[index]) * part) * ClipSamples.Step * (fromRight + stepRight * i);
            at += speed;
        }

        place = at;
        return Math.Max(1, count);
    }
}
