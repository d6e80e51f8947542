using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Enviro;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Comics;

/// <summary>Plays a comic: pictures, camera, captions and sound. The object is active from the start until <see cref="Hide"/>.</summary>
public sealed class CutsceneDirector : Component
{
    /// <summary>The index of the track whose markers are the start times of the captions.</summary>
    public const int AudioTrackIndex = 1;

    private readonly List<double> captionTimes = [];
    [Inject] private UnifiedLinkFactory links = null!;
    [Inject] private IAddressablesManager assets = null!;
    [Inject] private FadeController fade = null!;
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IPreGamePopup popup = null!;
    [Inject] private SignalBus signalBus = null!;
    private CutscenePanel cutscenePanel = null!;
    private ComicPictures pictures = null!;
    private Action? releaseAssets;
    private CutsceneSettings currentCutsceneSettings = null!;
    private Timeline? cutsceneTimeline;
    private Curve? cutsceneCameraMovementCurve;
    private Routine? starting;
    private int currentTextIndex;
    private float cutsceneTime;
    private bool isSuppressingEffects;
    private bool isPlaying;

    /// <summary>Raised once per start, also if an asset is missing. Subscribers are removed afterwards.</summary>
    public event Action? HasEnded;

    public required Camera CutsceneCamera { get; init; }

    public required SpriteRenderer CutsceneMainGraphic { get; init; }

    public required SpriteRenderer CutsceneSecondaryGraphic { get; init; }

    public required TimelineDirector PlayableDirector { get; init; }

    public required DirectorAndAudioEventBridge DirectorAndAudioEventBridge { get; init; }

    /// <summary>
    /// Must contain a <see cref="CutscenePanel"/> on its root. Copied without a parent, because only then a canvas fills the screen.
    /// </summary>
    public required Template CanvasTemplate { get; init; }

    private bool IsZooming => currentCutsceneSettings.CutsceneType == CutsceneType.Zooming;

    private void Construct(Container container)
    {
        cutscenePanel = CanvasTemplate.Copy(container: container).Require<CutscenePanel>();
        pictures = new(CutsceneMainGraphic, CutsceneSecondaryGraphic, links);
        signalBus.Subscribe<SkipCutscene>(EndCutscene);
    }

    public void LoadCutscene(CutsceneSettings cutscene)
    {
        ReleaseAssets();
        currentCutsceneSettings = cutscene;
        pictures.Load(currentCutsceneSettings, cutscene.ShowsPlayer ? PlayerLook.Of(playerData, inventory) : null);
        var timelinePath = currentCutsceneSettings.CutsceneTextsData.Any(caption => caption.GenderSpecific)
            ? AssetsPaths.ReplaceGenderSuffixInPath(currentCutsceneSettings.TimelineAssetPath, playerData.Gender)
            : currentCutsceneSettings.TimelineAssetPath;
        Load<Timeline>(timelinePath, loaded => cutsceneTimeline = loaded);
        Load<Curve>(currentCutsceneSettings.AnimationCurveAssetPath, loaded => cutsceneCameraMovementCurve = loaded);
    }

    public void StartCutscene()
    {
        SuppressEffects(true);
        signalBus.SafeFire(new MapStateChangedSignal(MapState.Cutscene));
        starting?.Stop();
        // Uses the shared runner, because this object is inactive until the comic starts.
        starting = RoutineRunner.PlayRoutine(PlayWhenLoaded());
    }

    /// <summary>Stops a comic that is being loaded or played, without raising <see cref="HasEnded"/>.</summary>
    public void CleanUp()
    {
        starting?.Stop();
        HasEnded = null;
        EndCutscene();
        SuppressEffects(false);
        ReleaseAssets();
        signalBus.SafeFire(new CutsceneCleanedUp());
    }

    /// <summary>
    /// Hides the comic and resets its pictures. Until then the last frame stays visible, so that the caller can fade out.
    /// </summary>
    public void Hide()
    {
        Object.ActiveSelf = cutscenePanel.Object.ActiveSelf = false;
        foreach (var picture in (ReadOnlySpan<SpriteRenderer>)[CutsceneMainGraphic, CutsceneSecondaryGraphic])
        {
            picture.Color = Color.White;
            picture.Transform.LocalPosition = Vector3.Zero;
            picture.Transform.LocalScale = Vector3.One;
        }
    }

    protected override void OnCreated() => Hide();

    /// <summary>Hatching is illegible at a lower resolution. A few flat pictures are cheap to draw.</summary>
    protected override void OnEnabled() => Host.Current.RenderScene.NeedsFullResolution = true;

    protected override void OnDisabled() => Host.Current.RenderScene.NeedsFullResolution = false;

    protected override void OnDestroyed() => cutscenePanel.Object.Destroy();

    protected override void OnUpdate()
    {
        if (!isPlaying)
            return;
        // Like talks and fights, it waits for a player who is in another program or has to answer a popup.
        if (!Host.Current.HasWindowFocus || popup.IsShowing)
        {
            PlayableDirector.Pause();
            return;
        }

        if (PlayableDirector.State == DirectorState.Paused)
            PlayableDirector.Play();
        cutsceneTime += Host.Current.Clock.FrameTime;
        while (captionTimes is [var next, ..] && next <= cutsceneTime)
        {
            captionTimes.RemoveAt(0);
            UpdateCaptions();
        }

        if (cutsceneTime >= cutsceneTimeline!.Duration)
            EndCutscene();
    }

    /// <summary>Also after the end, because the last frame stays visible and the window can still be resized.</summary>
    protected override void OnLateUpdate()
    {
        if (!pictures.AreShown)
            return;
        pictures.FollowWindow(Host.Current.Clock.UnscaledFrameTime);
        if (IsZooming)
            pictures.KeepInside(CutsceneCamera);
        else
            Slide();
    }

    private IEnumerator PlayWhenLoaded()
    {
        yield return Wait.Until(() => !assets.IsBusy);
        if (!pictures.AreShown || cutsceneTimeline is null || (!IsZooming && cutsceneCameraMovementCurve is null))
        {
            Log.Warning($"The comic of \"{currentCutsceneSettings.CutsceneGraphicPath}\" is skipped: an asset is missing.");
            SuppressEffects(false);
            fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
            RaiseHasEnded();
            yield break;
        }

        currentTextIndex = 0;
        cutsceneTime = 0;
        isPlaying = true;
        SetUpTimeline(cutsceneTimeline);
        CutsceneSecondaryGraphic.Object.ActiveSelf = IsZooming;
        Object.ActiveSelf = cutscenePanel.Object.ActiveSelf = true;
        PlayableDirector.Play();
        signalBus.SafeFire(new CutsceneStarted());
        signalBus.SafeFire(new PreventGUIBack(this));
        signalBus.SafeFire(new ToggleConnectionHandler(false));
        fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
    }

    private void SetUpTimeline(Timeline played)
    {
        captionTimes.Clear();
        captionTimes.AddRange(played.Tracks.ElementAtOrDefault(AudioTrackIndex)?.Markers.Select(marker => marker.Time).Order().ToList() ?? []);
        PlayableDirector.Timeline = played;
        foreach (var track in played.Tracks)
        {
            PlayableDirector.Bind(track, track switch
            {
                PlayableAudioEventTrack => DirectorAndAudioEventBridge,
                ChangeSpriteColorTrack colors when IsZooming => Picture(colors.SpriteId),
                ModifyTransformTrack poses when IsZooming => Picture(poses.TransformId).Transform,
                CameraZoomTrack when IsZooming => CutsceneCamera,
                _ => null,
            });
        }

        SpriteRenderer Picture(PictureId id) => id == PictureId.Second ? CutsceneSecondaryGraphic : CutsceneMainGraphic;
    }

    /// <summary>Moves the camera over the picture. The shape of the window may change meanwhile.</summary>
    private void Slide()
    {
        var slide = CameraSlide.Over(pictures.Size, currentCutsceneSettings.CameraSlidingDirection, CutsceneCamera.PictureAspect);
        CutsceneCamera.OrthographicSize = slide.OrthographicSize;
        var center = slide.At(cutsceneCameraMovementCurve?.Evaluate(cutsceneTime) ?? 0);
        CutsceneCamera.Transform.Position = new(center, CutsceneCamera.Transform.Position.Z);
    }

    private void UpdateCaptions()
    {
        cutscenePanel.HideCurrentPanel();
        if (currentTextIndex >= currentCutsceneSettings.CutsceneTextsData.Count)
            return;
        var (term, genderSpecific, anchor) = currentCutsceneSettings.CutsceneTextsData[currentTextIndex++];
        var text = Texts.Translate(genderSpecific ? LocalizationHelper.TransformTermForGender(term, playerData.Gender) : term);
        cutscenePanel.ShowTextPanel(text, anchor);
    }

    private void EndCutscene()
    {
        if (!isPlaying)
            return;
        isPlaying = false;
        GetComponent<AudioEventTimelineListener>()?.DeliverRemainingStops(cutsceneTimeline!);
        foreach (var track in cutsceneTimeline!.Tracks)
            PlayableDirector.Bind(track, null);
        PlayableDirector.Stop();
        DirectorAndAudioEventBridge.InvokeHasEndedEvent();
        DirectorAndAudioEventBridge.ClearHasEndedEvent();
        signalBus.SafeFire(new CutsceneEnded());
        SuppressEffects(false);
        signalBus.SafeFire(new AllowGUIBack(this));
        signalBus.SafeFire(new ToggleConnectionHandler(true));
        // Must be last, because subscribers can clean up or start the next comic.
        RaiseHasEnded();
    }

    private void RaiseHasEnded()
    {
        var subscribers = HasEnded;
        HasEnded = null;
        subscribers?.Invoke();
    }

    private void SuppressEffects(bool suppress)
    {
        if (isSuppressingEffects != suppress)
            signalBus.SafeFire(new SuppressSSFXSignal(this, isSuppressingEffects = suppress));
    }

    private void Load<T>(string address, Action<T> onLoaded)
        where T : class
    {
        var link = links.Create<T>(new object(), address);
        releaseAssets += link.ReleaseAsset;
        link.LoadAsset(onLoaded);
    }

    private void ReleaseAssets()
    {
        releaseAssets?.Invoke();
        releaseAssets = null;
        cutsceneTimeline = null;
        cutsceneCameraMovementCurve = null;
        pictures.Release();
    }
}
