namespace MorvaneWorld.Desktop.Sound;

/// <summary>
/// Finds a pause in the mixed sound that is long enough to reopen the audio device. Reopening discards what the device has not played yet, so one
/// quiet request is not enough: it can be a single sample long.
/// </summary>
/// <param name="discarded">How many samples the device can discard.</param>
internal sealed class QuietTime(int discarded)
{
    /// <summary>A short gap between samples below this is hardly audible. The air around a fight that has not begun is so quiet.</summary>
    private const float Quiet = 0.02f;

    private volatile int samples;

    /// <summary>Can be read from any thread.</summary>
    public bool IsLongEnough => samples >= discarded;

    /// <param name="block">The samples of one request, in stereo.</param>
    public void Add(ReadOnlySpan<float> block) =>
        samples = block.ContainsAnyExceptInRange(-Quiet, Quiet) ? 0 : Math.Min(samples + block.Length / 2, discarded);
}
