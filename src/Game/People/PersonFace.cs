using System.Numerics;

namespace MorvaneWorld.People;

/// <summary>
/// Drives the painted face of a head from a few values: mood, blink, speech and what the eyes look at. It writes the
/// head's material and drops the jaw bone; turning the head is left to whoever moves the skeleton.
/// </summary>
/// <param name="rest">The person's own expression, which moods are added to.</param>
public sealed class PersonFace(SkinnedMeshRenderer head, Expression rest) : Component
{
    public const string HeadBone = "head";
    public const string JawBone = "jaw";

    private const float BlinkSeconds = 0.2f;
    private const float MoodSeconds = 0.45f;
    private const float MouthSeconds = 0.09f;
    private const float GazeSeconds = 0.12f;
    private const float JawDrop = 0.007f;

    private static readonly Vector3 EyesOnHeadBone = new(0, 0.08f, 0.09f);
    private static readonly int MoodId = ShaderProperty.Id("_Mood");
    private static readonly int EyesId = ShaderProperty.Id("_Eyes");

    // Its own generator: a blink must not change how a fight goes.
    private readonly Chance chance = new(head.Object.Id);
    private Expression mood;
    private float untilBlink;
    private float speechTime;
    private float mouth;
    private int headBone = -1;
    private int jawBone;
    private Vector3 jawAtRest;

    /// <summary>The face changes to it within half a second.</summary>
    public Mood Mood { get; set; }

    /// <summary>Added to the mood at once, for clips that blend it themselves.</summary>
    public Expression Extra { get; set; }

    /// <summary>Blinks every few seconds. Turn it off to set <see cref="Blink"/> alone.</summary>
    public bool BlinksByItself { get; set; } = true;

    /// <summary>0 = eyes open, 1 = closed.</summary>
    public float Blink { get; set; }

    /// <summary>How loud the voice is now, 0 to 1: opens the mouth.</summary>
    public float Voice { get; set; }

    /// <summary>Moves the mouth in syllables of its own, for speech without a voice.</summary>
    public bool IsSpeaking { get; set; }

    /// <summary>What the eyes follow, as far as they can turn; none = straight ahead.</summary>
    public Transform? LookTarget { get; set; }

    /// <summary>Added to the gaze: x = 1 looks far to the person's right, y = -1 far down.</summary>
    public Vector2 Glance { get; set; }

    /// <summary>What the face shows in this frame.</summary>
    public Expression Shown { get; private set; }

    /// <summary>Where the eyes point in this frame, in the units of <see cref="Glance"/>.</summary>
    public Vector2 Gaze { get; private set; }

    /// <summary>Shows mood and gaze without the transition: for a cut or a still picture.</summary>
    public void Snap() => Show(1000, blink: Blink);

    protected override void OnCreated() => (mood, untilBlink) = (rest, chance.Range(1.2f, 4f));

    /// <summary>After the late update, in which the head is turned.</summary>
    protected override void OnFollowPicture()
    {
        var seconds = Host.Current.Clock.FrameTime;
        speechTime = IsSpeaking ? speechTime + seconds : 0;
        untilBlink -= seconds;
        if (untilBlink < -BlinkSeconds)
            untilBlink = chance.Happens(0.15f) ? 0.15f : chance.Range(1.8f, 4.5f);
        var ownBlink = BlinksByItself && untilBlink < 0 ? MathF.Min(1, 1.3f * MathF.Sin(-untilBlink / BlinkSeconds * MathF.PI)) : 0;
        Show(seconds, MathF.Max(Blink, ownBlink));
    }

    private void Show(float seconds, float blink)
    {
        if (!FindBones())
            return;
        // A mood outweighs the person's own expression: the cheerful can look sad.
        mood = Expression.Lerp(mood, Mood == Mood.Neutral ? rest : rest * 0.35f + Expression.Of(Mood), Smooth.Share(MoodSeconds, seconds));
        mouth = float.Lerp(mouth, MathF.Max(Math.Clamp(Voice, 0, 1), Syllables(speechTime)), Smooth.Share(MouthSeconds, seconds));
        Gaze = Vector2.Lerp(Gaze, Vector2.Clamp(GazeAtTarget() + Glance, new(-1.2f), new(1.2f)), Smooth.Share(GazeSeconds, seconds));

        var sum = mood + Extra + new Expression(Brows: mouth * 0.18f);
        Shown = sum with { Open = Math.Clamp(float.Lerp(sum.Open, 0.85f, mouth), 0, 1), Lids = float.Lerp(sum.Lids, 1, Math.Clamp(blink, 0, 1)) };
        head.Material.Set(MoodId, new(Shown.Brows, Shown.Frown, Shown.Smile, Shown.Open));
        head.Material.Set(EyesId, new(Gaze, Shown.Lids, Shown.Smirk));
        head.Bones[jawBone].LocalPosition = jawAtRest - Vector3.UnitY * (JawDrop * Shown.Open);
    }

    /// <summary>The head may be bound to its skeleton after this component was made.</summary>
    private bool FindBones()
    {
        if (headBone < 0 && head is { Bones.Length: > 0, Mesh: { } mesh })
        {
            headBone = Array.FindIndex(mesh.Bones, bone => bone.Name == HeadBone);
            jawBone = Array.FindIndex(mesh.Bones, bone => bone.Name == JawBone);
            jawAtRest = mesh.RestPose(jawBone).Translation;
        }

        return headBone >= 0;
    }

    private Vector2 GazeAtTarget()
    {
        if (LookTarget is not { Object.IsDestroyed: false } target)
            return Vector2.Zero;
        var way = head.Bones[headBone].ToLocal(target.Position) - EyesOnHeadBone;
        // Nobody looks at what is behind them.
        return way.Z <= 0 ? Vector2.Zero : new Vector2(way.X * 1.7f, way.Y * 3) / way.Length();
    }

    /// <summary>About five syllables a second, of uneven strength, with a short pause now and then.</summary>
    private static float Syllables(float time) =>
        MathF.Abs(MathF.Sin(time * 15 + MathF.Sin(time * 4.3f))) * Math.Clamp(0.62f + 0.3f * MathF.Sin(time * 6.1f)
            + 0.4f * MathF.Sin(time * 2.3f), 0, 1);
}
