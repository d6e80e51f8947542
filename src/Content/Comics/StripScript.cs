using MorvaneWorld.Comics;
using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Content.Comics;

/// <summary>
/// The definition of a comic. Static properties of this type are registered automatically for the game, the gallery and the tests.
/// </summary>
public sealed class StripScript(string name, PictureScript picture) : IStoryScene
{
    private const float FirstCaptionAt = 1.1f, MinSeconds = 2.4f, SecondsPerLetter = 0.055f, AfterLastCaption = 0.8f;

    private readonly List<(Utterance Words, Vector2 Anchor)> captions = [];
    private readonly List<(BaseAudioEvent Sound, int Caption, float After, bool Lasts)> sounds = [];
    private SlidingDirection direction = SlidingDirection.LeftToRight;
    private (Vector2 Towards, float Factor)? zoom;
    private int? music;

    public string Name => name;

    /// <summary>The address for <see cref="MorvaneWorld.Story.ICutscenePlayer"/>.</summary>
    public string Address => AssetsPaths.GetCutsceneSettingsPath(name);

    /// <summary>The address of the main picture, a <see cref="Texture"/>.</summary>
    public string PictureAddress => AssetsPaths.GetCutsceneGraphicPath(name, "main");

    public IEnumerable<(string Term, Wording Text)> Terms => captions.SelectMany((caption, index) => caption.Words.ToWoman is { } toWoman
        ? [(Key(index) + "_M", caption.Words.Text), (Key(index) + "_F", toWoman)]
        : ((string, Wording)[])[(Key(index), caption.Words.Text)]);

    private PictureFormat Format => zoom is not null ? PictureFormat.Zoom
        : direction is SlidingDirection.LeftToRight or SlidingDirection.RightToLeft ? PictureFormat.SidewaysSlide : PictureFormat.VerticalSlide;

    public StripScript Slides(SlidingDirection way)
    {
        direction = way;
        return this;
    }

    /// <summary>The camera zooms in, while objects that are <see cref="Piece.InFront"/> are faded in and enlarged.</summary>
    /// <param name="x">The horizontal target, from 0 at the left edge of the picture to 1.</param>
    /// <param name="y">The vertical target, from 0 at the bottom edge to 1.</param>
    public StripScript Zooms(float x = 0.5f, float y = 0.55f, float factor = 1.22f)
    {
        zoom = (new(x, y), factor);
        direction = SlidingDirection.LeftToRight;
        return this;
    }

    /// <param name="corner">A corner of <see cref="Anchor"/>. By default, captions alternate between top left and bottom right.</param>
    public StripScript Caption(string english, string german, Vector2? corner = null)
    {
        captions.Add((new(new(english, german)), corner ?? (captions.Count % 2 == 0 ? Anchor.TopLeft : Anchor.BottomRight)));
        return this;
    }

    /// <summary>Sets the text of the last caption for female players.</summary>
    public StripScript ToWoman(string english, string german)
    {
        captions[^1] = captions[^1] with { Words = captions[^1].Words with { ToWoman = new(english, german) } };
        return this;
    }

    /// <summary>Plays a sound with the last caption, or at the start if there is none yet.</summary>
    /// <param name="sound">One of <see cref="SoundAssets.Names"/>.</param>
    /// <param name="lasts">Whether the sound continues until the end of the comic, for loops.</param>
    public StripScript Sounds(string sound, float after = 0, bool lasts = false)
    {
        sounds.Add((SoundAssets.GetForScene(sound), captions.Count - 1, after, lasts));
        return this;
    }

    /// <param name="track">A name in <see cref="Soundtrack"/>, such as "night", "senses" or "rain".</param>
    public StripScript Music(string track)
    {
        music = Soundtrack.IdOf(track);
        return this;
    }

    public void AddTo(AssetTable table)
    {
        var settings = new CutsceneSettings(
            zoom is null ? CutsceneType.Sliding : CutsceneType.Zooming, PictureAddress,
            AssetsPaths.GetCutsceneAnimationCurvePath(name, "camera"), AssetsPaths.GetCutsceneTimelinePath(name, "main_m"))
        {
            CutsceneTextsData = [.. captions.Select((caption, index) => caption.Words.ToWoman is null
                ? new CutsceneTextData(Key(index), false, caption.Anchor)
                : new CutsceneTextData(Key(index) + "_M", true, caption.Anchor))],
            CameraSlidingDirection = direction,
            CutsceneSecondaryGraphicPath = zoom is null ? "" : AssetsPaths.GetCutsceneGraphicPath(name, "foreground"),
            ShowsPlayer = picture.ShowsPlayer,
        };
        table.Add(Address, settings);
        table.AddPerLoad(settings.AnimationCurveAssetPath, CameraProgress);
        table.AddPerLoad(settings.TimelineAssetPath, () => BuildTimeline(Gender.Male));
        table.AddPerLoad(AssetsPaths.GetCutsceneTimelinePath(name, "main_f"), () => BuildTimeline(Gender.Female));
        AddPicture(PictureAddress, zoom is null ? PictureLayer.Whole : PictureLayer.Background);
        if (zoom is not null)
            AddPicture(settings.CutsceneSecondaryGraphicPath, PictureLayer.Foreground);

        // Only the plain picture is kept, because the journal shows it too.
        void AddPicture(string address, PictureLayer layer)
        {
            table.AddAsync(address, () => picture.Draw(Format, layer, new()));
            table.AddPartsPerLoad(address, variant => picture.Draw(Format, layer, PictureVariant.Parse(variant)));
        }
    }

    private string Key(int caption) => $"CUTSCENES/{name.ToUpperInvariant()}/{caption + 1}";

    /// <summary>
    /// Returns the start times of all captions and the end of the last one, in seconds. The duration of a caption depends on the length of
    /// its text in the current language.
    /// </summary>
    private float[] CaptionTimes(Gender gender)
    {
        var times = new float[captions.Count + 1];
        times[0] = FirstCaptionAt;
        foreach (var (index, caption) in captions.Index())
        {
            var ending = caption.Words.ToWoman is null ? "" : gender == Gender.Female ? "_F" : "_M";
            times[index + 1] = times[index] + MinSeconds + SecondsPerLetter * Texts.Translate(Key(index) + ending).Length;
        }

        return times;
    }

    /// <summary>
    /// The movement ends while the last caption is shown. The curve is the same for both genders, so it is based on the shorter text.
    /// </summary>
    private Curve CameraProgress()
    {
        var duration = MathF.Min(CaptionTimes(Gender.Male)[^1], CaptionTimes(Gender.Female)[^1]) + AfterLastCaption;
        return Curve.Smooth((0, 0), (MathF.Max(duration - 2.5f, 1), 1));
    }

    private Timeline BuildTimeline(Gender gender)
    {
        var captionTimes = CaptionTimes(gender);
        var end = captionTimes[^1] + AfterLastCaption;
        var timed = sounds.ConvertAll(sound =>
            (sound.Sound, Start: (sound.Caption < 0 ? 0 : captionTimes[sound.Caption]) + sound.After, sound.Lasts));
        var markers = new MarkerTrack
        {
            Markers =
            [
                .. music is { } id ? [new PlayAmbientTrackMarker(0, id), new StopAmbientTrackMarker(end, id)] : (TimelineMarker[])[],
                .. timed.Where(sound => sound.Lasts).SelectMany(sound =>
                    (TimelineMarker[])[new PlayAudioEventMarker(sound.Start, sound.Sound), new StopAudioEventMarker(end, sound.Sound)]),
            ],
        };
        var audio = new PlayableAudioEventTrack([.. timed.Where(sound => !sound.Lasts).Select(sound =>
            new PlayableAudioEventClip(sound.Sound, sound.Start, sound.Start + sound.Sound.GetDefaultDuration()))])
        {
            Markers = [.. captionTimes.SkipLast(1).Select(time => new CaptionMarker(time))],
        };
        return new(name, end, [markers, audio, .. zoom is var (towards, factor) ? ZoomTracks(towards, factor, end) : []]);
    }

    /// <summary>Half the size in world units of a picture for the current window.</summary>
    private Vector2 HalfSize
    {
        get
        {
            var (width, height) = Format.SizeFor(PictureVariant.OfWindow.Aspect);
            return new Vector2(width, height) / ComicTemplates.PixelsPerUnit / 2;
        }
    }

    private TimelineTrack[] ZoomTracks(Vector2 towards, float factor, float duration)
    {
        const float ForegroundGrowth = 0.09f;
        var progress = CameraProgress();
        return
        [
            new CameraZoomTrack(time =>
            {
                // Keeps the visible area within the picture for all window ratios.
                var screen = Host.Current.Screen;
                var half = HalfSize;
                var focus = (towards * 2 - Vector2.One) * half;
                var scale = 1 / float.Lerp(1, factor, progress.Evaluate(time));
                var size = MathF.Min(half.Y, half.X * screen.Size.Y / screen.Size.X / screen.Widening);
                return (new(focus * (1 - scale), -ComicTemplates.CameraDistance), size * scale);
            }),
            new ModifyTransformTrack(PictureId.Second, time =>
            {
                // Enlarges the picture from its bottom edge, where its figures are cut off.
                var growth = ForegroundGrowth * progress.Evaluate(time);
                return (new(0, HalfSize.Y * growth * 0.5f, -1), new(1 + growth));
            }),
            new ChangeSpriteColorTrack(PictureId.Second, time =>
                Color.Lerp(Palette.Iron, Color.White, Smooth.Part(0.1f, 0.45f, time / duration))),
        ];
    }
}
