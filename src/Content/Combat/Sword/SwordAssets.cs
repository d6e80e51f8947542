using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Sounds;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>The sword's appearance, sounds and settings, and the techniques that skills and graphs refer to by name.</summary>
public static class SwordAssets
{
    private const string SampleSword = "sword_plain_answer";

    public static SwordSettings Settings => new()
    {
        Rig = Rig,
        RigPosition = default,
        PauseDuration = 0.1f,
        // Longer than most players need to notice the ring and to stop swinging.
        FinisherInputTimeBlock = 0.8f,
        ParryVFXLocalPosition = new(0, 0.42f, 0),
        DeflectVFXLocalPosition = new(0, 0.42f, 0),
        AnticipateSettings = new(
            LeftBottom: new(new(-0.11f, 0.08f, 0), new(0, -30, 54)),
            RightBottom: new(new(0.03f, 0.08f, 0), new(0, -24, 46)),
            LeftUp: new(new(-0.09f, 0.44f, 0), new(0, -32, 76)),
            RightUp: new(new(0.03f, 0.4f, 0), new(0, -26, 65)))
        {
            // Every swipe starts with a press, so the blade must hardly move in the first frames. Afterwards it is raised quickly.
            TimeProgress = Curve.Smooth((0, 0), (0.12f, 0.08f), (0.42f, 0.95f), (0.6f, 1.04f), (1, 1)),
        },
    };

    public static void AddTo(AssetTable table)
    {
        Add("fastswordattack", new FastAttackPatch());
        Add("strongswordattack", new StrongAttackPatch());
        Add("parry", new ParryPatch());
        Add("deflect", new DeflectPatch());
        Add("adrenaline", new AdrenalinePatch());
        Add("tutorial", new TutorialPatch());
        Add("tutorialsigns", new TutorialSignsPatch());

        void Add(string name, BrainPatch patch) => table.Add(AssetsPaths.GetBehaviourAssetPath(name), () => patch);
    }

    /// <summary>Generates the mesh of <see cref="Sample"/>. Can be called from any thread.</summary>
    public static void PrepareSample() => CreatureLibrary.Shaped(SampleSword, coarse: true);

    /// <summary>A sword with the materials that all swords use. The player's own sword is only loaded when it is drawn.</summary>
    public static SceneObject Sample() => CreatureTemplate.BuildRigid(SampleSword, coarse: true);

    private static Template Rig(Head? head, Armor? armor) => () =>
    {
        var rig = SwordArm.Of(head, armor)();
        var blade = rig.Find(SwordRig.BladeNode)!.Transform;
        var trail = new SceneObject("Trail", rig);
        var slash = new Material("Slash") { Blending = Blending.Alpha, DoubleSided = true };
        var ribbon = trail.Add(new MeshRenderer { SharedMaterial = slash, CastsShadow = false });
        rig.Add(new SwordMonoBehaviour
        {
            LastChild = blade,
            Node = rig.Find(SwordRig.ScaledNode)!.Transform,
            AnticipationPositionRoot = rig.Find(SwordRig.PositionNode)!.Transform,
            AnticipationRotationRoot = rig.Find(SwordRig.RotationNode)!.Transform,
            Trail = trail.Add(new BladeTrail { Renderer = ribbon, Blade = blade }),
            Light = rig.Add(new BladeLight { Sound = SoundAssets.Get("sword_glow") }),
            Swings = new Dictionary<SwingKind, SwingLook>
            {
                [SwingKind.Fast] = new(SoundAssets.Get("sword_swing"), Color.FromHex("A8D8FF"), Width: 0.25f, Lasts: 0.12f),
                [SwingKind.Strong] = new(SoundAssets.Get("sword_swing_strong"), Color.FromHex("FFC850"), Width: 0.65f, Lasts: 0.18f),
                [SwingKind.Late] = new(SoundAssets.Get("sword_swing_late"), Color.FromHex("E8844C"), Width: 0.5f, Lasts: 0.18f),
                [SwingKind.Finisher] = new(SoundAssets.Get("finisher"), Color.FromHex("FF4A30"), Width: 0.8f, Lasts: 0.26f)
                { From = 0.33f, Until = 0.6f },
            },
            Parry = Effect("parry", Sparks("FFB050", 30, 1.8f, 0.016f), Flash("FFA040", 0.45f, 0.22f)),
            PerfectParry = Effect("parry_perfect", Sparks("FFE070", 60, 3.4f, 0.014f), Flash("FFD860", 0.8f, 0.28f), Ring("FFE9A0", 0.9f)),
            Deflect = Effect("deflect", Sparks("8FD8FF", 70, 4.2f, 0.015f), Flash("8FD8FF", 0.9f, 0.28f), Ring("8FD8FF", 1.3f)),
        });
        return rig;

        SwordMonoBehaviour.ParryEffect Effect(string sound, params ParticlePlan[] plans) =>
            new(SoundAssets.Get(sound), Group(sound, rig, playsAtOnce: false, plans));
    };
}
