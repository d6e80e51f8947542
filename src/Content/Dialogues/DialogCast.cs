using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Dialogues;
using MorvaneWorld.People;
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

    public static DialogNpcsListing Listing { get; } = new(new SeasonDialogNpcsListing("s00",
    [
        .. Cast.All.Select(member =>
            new DialogNpcListingData(member.Slug, Folder(member) + "_hq.prefab", Folder(member) + "_settings", NameTerm(member))),
    ]));

    public static string NameTerm(CastMember member) => $"DIALOGS/NAMES/{member.Slug.ToUpperInvariant()}";

    public static void AddTo(AssetTable table)
    {
        table.Add(AssetsPaths.DialogNpcsListingPath, Listing);
        foreach (var member in Cast.All)
        {
            var npc = Listing.GetDataForSlug(member.Slug)!;
            table.AddSlow(npc.PrefabPath, () => Rigged(member));
            table.Add(CastVoices.AddressOf(member), () => CastVoices.OnMap(member));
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

    /// <summary>Slow. Can be called on any thread. Creating copies of the returned template is fast.</summary>
    /// <param name="shopViewer">For the shop: the point that the character looks at, relative to the feet.</param>
    public static Template Rigged(CastMember member, Vector3? shopViewer = null)
    {
        var body = PersonTemplate.Of(member);
        var vowels = CastVoices.Of(member).Murmur(member.Slug);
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
