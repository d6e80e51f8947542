using MorvaneWorld.Audio;
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Sound.Synthesis;
using MorvaneWorld.People;
using MorvaneWorld.Platform;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>The characters of the <see cref="Cast"/> with the components for dialogues: gaze, IK, props and voice.</summary>
public static class DialogCast
{
    /// <summary>
    /// The origin for the directions of look-at clips, relative to the eyes. The default gaze target is half a metre above it, which is
    /// straight ahead.
    /// </summary>
    private static readonly Vector3 LookRoot = new(0, -0.5f, 0.6f);

    private static readonly Dictionary<CastMember, Voice> Voices = new()
    {
        [Cast.Orvik] = new(Hertz: 104, Breath: 0.12f, Rattle: 0.25f, Mouth: 1.08f),
        [Cast.Hedda] = new(182, 0.2f, 0.18f, 0.9f),
        [Cast.Flautist] = new(142, 0.1f, 0, 0.97f),
        [Cast.Villager] = new(218, 0.12f, 0, 0.86f),
        [Cast.Ferryman] = new(84, 0.22f, 0.4f, 1.15f),
        [Cast.ErrandBoy] = new(285, 0.1f, 0, 0.76f),
    };

    /// <summary>What is heard of people on the map who do not hum.</summary>
    private static readonly Dictionary<CastMember, (float Seconds, Func<int, Wave> Make)> Pastimes = new()
    {
        [Cast.Flautist] = (2.2f, Practice),
        [Cast.Villager] = (2.6f, seed => Sweep(seed).Add(Sweep(seed + 3), 0.75f).Add(Sweep(seed + 6), 1.5f)),
        [Cast.Orvik] = (0.9f, seed => Cough(seed).Add(Cough(seed + 1), 0.3f, 0.7f)),
    };

    public static DialogNpcsListing Listing { get; } = new(new DialogNpcsListing.Season("s00",
    [
        .. Cast.All.Select(member =>
            new DialogNpcsListing.Npc(member.Slug, Folder(member) + "_hq.prefab", Folder(member) + "_settings", NameTerm(member))),
    ]));

    public static string NameTerm(CastMember member) => $"DIALOGS/NAMES/{member.Slug.ToUpperInvariant()}";

    /// <summary>The address of the sound that somebody makes while they wait on the map.</summary>
    public static string HumOf(CastMember member) => SoundAssets.AddressOf($"{member.Slug}_hums");

    public static void AddTo(AssetTable table)
    {
        table.Add(AssetsPaths.DialogNpcsListingPath, Listing);
        foreach (var member in Cast.All)
        {
            var npc = Listing.GetDataForSlug(member.Slug)!;
            table.AddSlow(npc.PrefabPath, () => Rigged(member));
            table.Add(HumOf(member), () => Hum(member));
            table.Add(npc.SettingsPath, new CharacterSettings
            {
                PositionOffset = PlaceLook.Pool,
                PositionOffsetAR = new(0, 0, 2.2f),
                PresentationProps = [DialogProps.SlugOf(member.Thing)],
                ShadowSize = 2.5f,
                // The head bone is turned to the target, but the eyes are above it.
                LookAtOffset = new(0, -0.04f, 0),
            });
        }
    }

    private static BaseAudioEvent Hum(CastMember member)
    {
        var name = $"{member.Slug}_hums";
        var (seconds, make) = Pastimes.GetValueOrDefault(member, (0.7f, VoiceOf(member).Hum));
        var hum = new ComplexAudioEvent(name, SoundClip.Variants(name, 3, seconds, make))
        {
            AudioMixerGroupName = "Map Interactions/NPC Interactions",
            PitchRange = new RangedFloat(0.95f, 1.05f),
            VolumeMultiplier = new RangedFloat(0.5f, 0.7f),
        };
        hum.MakeReady();
        return hum;
    }

    /// <summary>Three notes, the last one slightly flat.</summary>
    private static Wave Practice(int seed) =>
        Instruments.Flute(440, 0.5f, seed).Add(Instruments.Flute(seed % 2 == 0 ? 494 : 523, 0.5f, seed + 1), 0.45f)
            .Add(Instruments.Flute(580, 1.1f, seed + 2), 0.95f);

    private static Wave Sweep(int seed) => BasicSounds.Swish(0.55f, 1800, 3200, seed);

    private static Wave Cough(int seed) =>
        Wave.Noise(0.3f, seed).BandPass(620, 1.6f).Swell(0.01f, 0.05f).Add(Wave.Noise(0.3f, seed + 9).LowPass(260).Swell(0.01f, 0.06f));

    private static Voice VoiceOf(CastMember member) => Voices.GetValueOrDefault(member, new(150, 0.15f, 0.1f, 1));

    /// <summary>Slow. Can be called on any thread. Creating copies of the returned template is fast.</summary>
    /// <param name="shopViewer">For the shop: the point that the character looks at, relative to the feet.</param>
    public static Template Rigged(CastMember member, Vector3? shopViewer = null)
    {
        var body = PersonTemplate.Of(member);
        var vowels = VoiceOf(member).Murmur(member.Slug);
        return () =>
        {
            var person = body();
            var animator = person.Require<Animator>();
            var face = person.GetComponentInChildren<PersonFace>()!;
            var eyes = Child(person, "Eyes", Vector3.UnitY * (member.EyeHeight / member.Scale));
            eyes.Object.Tag = LookAtHelper.LOOK_AT_BONE_TAG;
            var hub = AddGaze(person, eyes.LocalPosition);
            var voice = person.Add(new SoundSource());
            face.LookTarget = hub.InternalPointerTransform;
            AddIK(person);
            person.Add(new CapsuleCollider { Center = Vector3.UnitY * 0.92f, Height = 1.84f, Radius = 0.32f });
            DialogProps.AddSlots(person);
            person.Add(new PropHub(animator));
            person.Add(shopViewer is { } viewer
                ? new ShopDialogActorReferencesKeeper
                {
                    CharacterAnimator = animator,
                    LookAtHub = hub,
                    EyeController = face,
                    Eyes = eyes,
                    AudioSource = voice,
                    Vowels = vowels,
                    LookAtTarget = Child(person, "Viewer", viewer / member.Scale),
                }
                : new DialogActorReferencesKeeper
                {
                    CharacterAnimator = animator,
                    LookAtHub = hub,
                    EyeController = face,
                    Eyes = eyes,
                    AudioSource = voice,
                    Vowels = vowels,
                });
            return person;
        };
    }

    /// <summary>Returns the angles for a <see cref="LookAtPosition"/> that turns the eyes by these degrees.</summary>
    internal static (float Horizontal, float Vertical) LookAngles(float right, float up, float scale)
    {
        var gaze = Vector3.Transform(Vector3.UnitZ, Rotation.Euler(-up, right, 0));
        var root = LookRoot * scale;
        var along = Vector3.Dot(gaze, root);
        var direction = gaze * (along + MathF.Sqrt(along * along + 1 - root.LengthSquared())) - root;
        return (MathF.Asin(Math.Clamp(direction.X, -1, 1)) / Rotation.Radians, MathF.Atan2(direction.Y, direction.Z) / Rotation.Radians);
    }

    private static string Folder(CastMember member) => $"{AssetsPaths.ROOT}/story/npcs/s00/{member.Slug}/hq/{member.Slug}";

    private static Transform Child(SceneObject parent, string name, Vector3 localPosition = default)
    {
        var child = new SceneObject(name, parent).Transform;
        child.LocalPosition = localPosition;
        return child;
    }

    /// <summary>The chest turns slightly and slowly, the head most of the way, and the eyes the remaining angle.</summary>
    private static LookAtHub AddGaze(SceneObject person, Vector3 eyes)
    {
        var system = new SceneObject("Look-at system", person).Add(new LookAtSystem(
            new(Bone("spine"), Bone("chest"))
            {
                ThresholdAngleDifference = 16,
                BendingMultiplier = 0.2f,
                MaxAngleDifference = 90,
                MaxBendingAngle = 14,
                Responsiveness = 2.5f,
            },
            new(Bone("neck"), Bone("head")) { BendingMultiplier = 0.72f, MaxBendingAngle = 55 })
        {
            RootNode = Child(person, "Look root", eyes + LookRoot),
        });
        var hub = new SceneObject("Look-at hub", person);
        return hub.Add(new LookAtHub(system, Child(hub, "Look-at pointer", eyes + Vector3.UnitZ * 2)) { EyesSpacingOffset = Vector3.Zero });

        Transform Bone(string name) => person.Find(name)!.Transform;
    }

    /// <summary>
    /// The original parents of all targets are at the person's origin in the idle pose, so that targets can be positioned in the person's
    /// local space.
    /// </summary>
    private static void AddIK(SceneObject person)
    {
        var ground = new SceneObject("IK", person);
        var chest = person.Find("chest")!;
        var torso = Child(Child(chest, "Torso home", chest.Transform.ToLocal(person.Transform.Position)).Object, IKReferences.Torso);
        var chains = Enum.GetValues<Limb>().Select(limb =>
        {
            var isArm = limb is Limb.LeftHand or Limb.RightHand;
            var side = limb is Limb.LeftHand or Limb.LeftFoot ? -1 : 1;
            var bones = (isArm ? ["arm", "forearm", "hand"] : (string[])["thigh", "shin", "foot"])
                .Select(bone => person.Find(bone + (side < 0 ? ".l" : ".r"))!.Transform).ToArray();
            var home = new SceneObject($"{limb} home", ground);
            if (isArm)
                home.Add(new Follower(torso));
            return new IKChain(bones[0], bones[1], bones[2],
                Child(home, IKReferences.TargetOf(limb), person.Transform.ToLocal(bones[2].Position)),
                Child(home, IKReferences.GoalOf(limb), isArm ? new(side * 0.55f, 0.9f, 0.05f) : new(side * 0.15f, 0.6f, 0.8f)));
        }).ToArray();
        person.Add(new IKReferences([.. chains.SelectMany(chain => (Transform[])[chain.Target, chain.BendGoal]), torso]));
        person.Add(new BipedIK(chains));
    }

    /// <summary>Follows the chest without being its child, so that a target that is detached from it stays in place.</summary>
    private sealed class Follower(Transform leader) : Component
    {
        protected override void OnLateUpdate() => Transform.SetPose(leader.Position, leader.Rotation);
    }
}
