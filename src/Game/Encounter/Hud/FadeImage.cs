namespace MorvaneWorld.Encounter;

/// <summary>
/// The vignette during a fight: black for finishers and signs, red for hits. Requests are ordered by priority. Runs in real time.
/// </summary>
/// <remarks>The renderer adds it to the 3D picture, which is faster than a full-screen image on top.</remarks>
public sealed class FadeImage : Component
{
    public const int FinisherPriority = 0;
    public const int SignsPriority = 1;
    public const int HitPriority = 2;

    /// <summary>Fraction of a hit flash that is shown before a permanent vignette returns.</summary>
    private const float BlendTimeForMultipleEffects = 0.1f;
    private const float RestoreEffectDuration = 0.3f;

    private static readonly Color Blood = Color.FromHex("A3140F");

    private readonly RequestStorage<FadeImageRequestData> requests;
    private FadeImageRequestData? currentFocusRequest;
    private bool isCleanup;
    private (Color From, Color To, float Duration)? animation;
    private float elapsed;

    public FadeImage() => requests = new(OnHigherRequesterChanged, OnStorageCleared);

    /// <summary>Between black and pure red.</summary>
    public Color Color
    {
        get;
        private set
        {
            field = value;
            var globals = Host.Current.RenderScene.Globals;
            globals.SetColor("_Vignette", Color.Lerp(Color.Black, Blood, value.R).WithAlpha(0.92f * Math.Clamp(value.A, 0f, 1f)));
            globals.SetFloat("_VignetteFrom", float.Lerp(0.22f, 0.38f, value.R));
        }
    }

    private bool IsInHitCleanup => isCleanup && requests.Count == 1;

    public void FadeTo(int priority, object requester, float duration, Color color, Color? startColor = null)
    {
        var request = new FadeImageRequestData(requester, color, startColor, duration);
        if (priority is FinisherPriority or SignsPriority)
            currentFocusRequest = request;
        isCleanup = false;
        requests.Add(priority, request);
    }

    public void RemoveFade(object requester)
    {
        isCleanup = true;
        requests.Remove(requester);
    }

    public void Clear()
    {
        requests.Clear();
        animation = null;
        Color = Color.Clear;
    }

    protected override void OnCreated() => Clear();

    protected override void OnDestroyed() => Clear();

    protected override void OnUpdate()
    {
        if (animation is not var (from, to, duration))
            return;
        elapsed += Host.Current.Clock.UnscaledFrameTime;
        var part = duration > 0f ? elapsed / duration : 1f;
        Color = Color.Lerp(from, to, Math.Min(part, 1f));
        if (part < 1f && !(IsInHitCleanup && part > BlendTimeForMultipleEffects))
            return;
        animation = null;
        if (IsInHitCleanup && currentFocusRequest is { } focus)
            OnHigherRequesterChanged(new FadeImageRequestData(focus.Requester, focus.Color, Color, RestoreEffectDuration));
    }

    private void OnHigherRequesterChanged(FadeImageRequestData request)
    {
        isCleanup = false;
        Animate(request, request.Color);
    }

    private void OnStorageCleared(FadeImageRequestData request)
    {
        isCleanup = true;
        Animate(request, Color.Clear);
    }

    private void Animate(FadeImageRequestData request, Color target)
    {
        Color = request.StartColor ?? Color;

        // Keeps the colour while fading out. Otherwise a red flash would turn black.
        animation = (Color, target.A > 0f ? target : Color.WithAlpha(0f), request.Duration);
        elapsed = 0f;
    }

    private sealed class FadeImageRequestData(object requester, Color color, Color? startColor, float duration) : RequestData(requester)
    {
        public Color Color => color;
        public Color? StartColor => startColor;
        public float Duration => duration;
    }
}
