/*
 * Decodes an animated image with Skia and shows its frames in turn as the sprite of Screen. SetUrl
 * and SetClip only choose a source; Prepare loads it and opens the codec, and after Prepared is
 * raised Play can start. OnUpdate counts the time and moves on in a loop, while Show draws into
 * one shared canvas. Stop also drops the source, so one must be set again before the next Prepare.
 */
using SkiaSharp;

namespace MorvaneWorld.Ui;

/// <summary>Plays a silent video from an animated image, such as WebP or GIF.</summary>
public sealed class VideoPlayer : Component
{
    /// <summary>The size of a 4K display. Larger videos are refused.</summary>
    private const int MaxPixels = 3840 * 2160;

    [Inject] private WebPictures pictures = null!;
    [Inject] private CachingManager files = null!;
    /// <summary>
    /// Also serves as the identity of a request: Prepare compares it after waiting.
    /// </summary>
    private Func<Task<byte[]?>>? source;
    private SKCodec? film;
    private SKBitmap? canvas;
    private SKImage? frame;
    private int index;
    private float shown;

    public required Image Screen { get; init; }

    /// <summary>Raised when the video is ready to play.</summary>
    public event Action? Prepared;

    public bool IsPrepared => film is not null;

    public bool IsPlaying { get; private set; }

    public void SetUrl(string url)
    {
        Stop();
        source = async () => WebPictures.AddressOf(url) is { } address && await pictures.TryCacheTexture2DFromWeb(address)
            ? files.GetFile(WebPictures.CacheNameOf(address))
            : null;
    }

    public void SetClip(byte[] clip)
    {
        Stop();
        source = () => Task.FromResult<byte[]?>(clip);
    }

    /// <summary>Downloads the video. If that fails, <see cref="Prepared"/> is not raised.</summary>
    public async void Prepare()
    {
        if (source is not { } wanted || IsPrepared)
            return;
        var bytes = await wanted();
        // While it waited, the component may have been destroyed, another video chosen, the source
        // dropped by Stop, or a second call may have finished first. The late result is then
        // ignored.
        if (IsDestroyed || wanted != source || IsPrepared)
            return;
        film = bytes is null ? null : SKCodec.Create(new SKMemoryStream(bytes));
        // Without the cast to long, a size of 65536 x 65536 would overflow to 0 and pass the
        // check.
        if (film is null || (long)film.Info.Width * film.Info.Height > MaxPixels)
        {
            film?.Dispose();
            film = null;
            Log.Warning($"{this} cannot play its video.");
            return;
        }

        canvas = new SKBitmap(new SKImageInfo(film.Info.Width, film.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Prepared?.Invoke();
    }

    public void Play()
    {
        if (!IsPrepared || IsPlaying)
            return;
        IsPlaying = true;
        Show();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Releases the video.</summary>
    public void Stop()
    {
        IsPlaying = false;
        index = 0;
        shown = 0f;
        source = null;
        // The screen can be destroyed before this component, whose OnDestroyed comes here too.
        if (!Screen.IsDestroyed)
            Screen.Sprite = null;
        film?.Dispose();
        canvas?.Dispose();
        frame?.Dispose();
        film = null;
        canvas = null;
        frame = null;
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying || film is not { FrameCount: > 1 } playing)
            return;
        shown += Host.Current.Clock.UnscaledFrameTime;
        // Durations are in milliseconds. A frame lasts at least 0.02 seconds, even if the file
        // says 0.
        var length = Math.Max(0.02f, playing.FrameInfo[index].Duration / 1000f);
        if (shown < length)
            return;
        // The rest counts for the next frame: 0.06 seconds at a length of 0.05 leave 0.01.
        shown -= length;
        index = (index + 1) % playing.FrameCount;
        Show();
    }

    protected override void OnDestroyed() => Stop();

    /// <summary>Each frame is drawn on top of the previous one.</summary>
    private void Show()
    {
        // The second number tells the codec which frame the canvas already holds, so that it can
        // build on it. For frame 0 it is -1, which means none.
        film!.GetPixels(canvas!.Info, canvas.GetPixels(), new SKCodecOptions(index, index - 1));
        var previous = frame;
        frame = SKImage.FromBitmap(canvas);
        Screen.Sprite = new PixelSprite("film", frame);
        previous?.Dispose();
    }
}
