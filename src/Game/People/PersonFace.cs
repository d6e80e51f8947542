namespace MorvaneWorld.People;

/// <summary>
/// Animates the face of a person: mood, blinking, speech and gaze. Sets properties of the head's material and rotates the jaw bone. The
/// head's rotation is controlled elsewhere.
/// </summary>
/// <param name="rest">The person's neutral expression, to which moods are added.</param>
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

    // A separate random generator, so that blinking does not affect the results of fights.
    private readonly Chance chance = new(head.Object.Id);
    private Expression mood;
    private float untilBlink;
    private float speechTime;
    private float mouth;
    private int headBone = -1;
    private int jawBone;
    private Vector3 jawAtRest;

    /// <summary>Changes are blended over half a second.</summary>
    public Mood Mood { get; set; }

    /// <summary>Added to the mood without blending, for animations that do their own.</summary>
    public Expression Extra { get; set; }

    /// <summary>Whether the eyes blink automatically. Disable it to control <see cref="Blink"/>.</summary>
    public bool BlinksByItself { get; set; } = true;

    /// <summary>0 = eyes open, 1 = closed.</summary>
    public float Blink { get; set; }

    /// <summary>Current volume of the voice, from 0 to 1. Opens the mouth.</summary>
    public float Voice { get; set; }

    /// <summary>Whether the mouth is animated without a voice.</summary>
    public bool IsSpeaking { get; set; }

    /// <summary>The target that the eyes follow within their limits. Null looks straight ahead.</summary>
    public Transform? LookTarget { get; set; }

    /// <summary>Added to the gaze: x = 1 is far to the person's right, y = -1 far down.</summary>
    public Vector2 Glance { get; set; }

    /// <summary>The expression in this frame.</summary>
    public Expression Shown { get; private set; }

    /// <summary>The gaze in this frame, in the units of <see cref="Glance"/>.</summary>
    public Vector2 Gaze { get; private set; }

    /// <summary>Applies mood and gaze without blending, for cuts and still pictures.</summary>
    public void Snap() => Show(1000, blink: Blink);

    protected override void OnCreated()
    {
        mood = rest;
        untilBlink = chance.Range(1.2f, 4f);
    }

    /// <summary>Runs after the late update, in which the head is rotated.</summary>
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
        // The mood has more weight than the neutral expression, so that every person can show every mood.
        mood = Expression.Lerp(mood, Mood == Mood.Neutral ? rest : rest * 0.35f + Expression.Of(Mood), Smooth.Share(MoodSeconds, seconds));
        mouth = float.Lerp(mouth, MathF.Max(Math.Clamp(Voice, 0, 1), Syllables(speechTime)), Smooth.Share(MouthSeconds, seconds));
        Gaze = Vector2.Lerp(Gaze, Vector2.Clamp(GazeAtTarget() + Glance, new(-1.2f), new(1.2f)), Smooth.Share(GazeSeconds, seconds));

        var sum = mood + Extra + new Expression(Brows: mouth * 0.18f);
        Shown = sum with { Open = Math.Clamp(float.Lerp(sum.Open, 0.85f, mouth), 0, 1), Lids = float.Lerp(sum.Lids, 1, Math.Clamp(blink, 0, 1)) };
        head.Material.Set(MoodId, new(Shown.Brows, Shown.Frown, Shown.Smile, Shown.Open));
        head.Material.Set(EyesId, new(Gaze, Shown.Lids, Shown.Smirk));
        head.Bones[jawBone].LocalPosition = jawAtRest - Vector3.UnitY * (JawDrop * Shown.Open);
    }

    /// <summary>The head can be bound to its skeleton after this component was created.</summary>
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
        // The eyes do not follow targets behind the head.
        return way.Z <= 0 ? Vector2.Zero : new Vector2(way.X * 1.7f, way.Y * 3) / way.Length();
    }

    /// <summary>About five syllables per second with varying strength and short pauses.</summary>
    private static float Syllables(float time) =>
        MathF.Abs(MathF.Sin(time * 15 + MathF.Sin(time * 4.3f))) * Math.Clamp(0.62f + 0.3f * MathF.Sin(time * 6.1f)
            + 0.4f * MathF.Sin(time * 2.3f), 0, 1);
}
