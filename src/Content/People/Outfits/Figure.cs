/*
 * Turns a Physique into the surfaces on which Garments places cloth. The constructor describes
 * each Form as a stack of rings, whose radii the local functions Trunk and Limb enlarge with Width
 * and Belly, while Pick chooses between male and female measures. Arms, palms, legs and feet are
 * described only for the right side and marked as paired. Skirt and Mantle also pass a function
 * that replaces the bone weight of a point according to its position, so that cloth across several
 * bones follows the limbs.
 */
namespace MorvaneWorld.Content.People;

/// <summary>The shape of a body below its clothes.</summary>
/// <param name="Belly">Depth in millimetres. Waist and limbs are enlarged with it.</param>
/// <param name="Width">Less than 1 for slim people, greater for broad ones.</param>
internal sealed record Physique(bool IsFemale, float Belly = 0, float Width = 1);

/// <summary>The surfaces of a body on which clothes are placed.</summary>
internal sealed class Figure
{
    private static readonly BoneWeight RightThigh = HumanSkeleton.Weight("thigh.r");
    private static readonly BoneWeight RightArm = HumanSkeleton.Weight("arm.r");

    public Figure(Physique physique)
    {
        // Must be set before the first call of Pick, which reads it. Otherwise every measure would
        // be male.
        IsFemale = physique.IsFemale;
        var belly = physique.Belly;
        var width = physique.Width;
        // Factor for all limb radii. A woman with width 1 and belly 90 gets 0.86 + 0.1 = 0.96, so
        // a radius of 50 becomes 48.
        var limb = Pick(1, 0.86f) * width + belly / 900;
        // Trunk: height, three radii (side, front, back), bone, share of the belly. Limb: height, radius, bone, centre (x, z).
        Ring waist = Trunk(1090, Pick(140, 120), Pick(102, 86), Pick(98, 88), "spine", 0.95f);
        Ring hips = Trunk(970, Pick(158, 164), Pick(104, 100), Pick(114, 120), "hips", 0.6f);
        // The lowest ring has radii and belly share of 0, which closes the trunk to a point for
        // every physique. The neck ring bypasses Trunk, so neither Width nor Belly changes it.
        Torso = new(
            Trunk(850, 0, 0, 0, "hips", 0), hips, waist,
            Trunk(1165, Pick(138, 113), Pick(105, 85), Pick(96, 78), "spine", 1),
            Trunk(1300, Pick(160, 136), Pick(120, 100), Pick(108, 90), "chest", 0.4f),
            Trunk(1400, Pick(170, 150), Pick(104, 86), Pick(104, 88), "chest", 0.08f),
            Trunk(1450, Pick(150, 132), Pick(74, 62), Pick(84, 72), "chest", 0),
            new(1502, Pick(54, 44), Pick(54, 45), Pick(55, 46), "chest", Z: 3))
        {
            Swells = IsFemale ? [new(58, 1292, 52, 52, 28)] : [],
        };
        // Starts with the torso's own waist ring, so that upper and lower garments meet there with
        // comparable lifts. The additions to the hips come after scaling and stay 8 and 4 mm for
        // every width.
        Skirt = new(
            waist, hips with { Side = hips.Side + 8, Front = hips.Front + 4 },
            Trunk(850, 202, 126, 140, "hips", 0.42f), Trunk(700, 222, 146, 156, "hips", 0.25f), Trunk(480, 244, 170, 180, "hips", 0.1f))
        {
            Folds = [new(9, 8, 520, 280)],
            Rebind = FollowThighs,
        };
        // Without a Rebind function the lower rings stay with the hips and ignore the legs.
        Gown = new(waist, hips with { Side = hips.Side + 10 }, Trunk(760, 218, 166, 182, "hips", 0.4f), Trunk(20, 290, 250, 270, "hips", 0))
        {
            Folds = [new(9, 16, 100, 650)],
        };
        // The three lowest rings bypass Trunk: Width does not change them, and the belly is added
        // only in front. A belly of 100 adds 20, 50 and 100 from top to bottom.
        Mantle = new(
            new(1512, Pick(62, 53), Pick(64, 55), Pick(64, 56), "chest", Z: 2),
            Trunk(1468, Pick(168, 150), Pick(84, 72), Pick(92, 80), "chest", 0.05f),
            new(1420, Pick(240, 222), Pick(116, 102) + belly * 0.2f, Pick(116, 102), "chest"),
            new(1310, Pick(278, 264), Pick(142, 146) + belly * 0.5f, Pick(128, 112), "chest"),
            new(1130, Pick(290, 280), Pick(138, 132) + belly, Pick(130, 114), "chest"))
        {
            Folds = [new(11, 4, 1250, 130)],
            Rebind = FollowArms,
        };
        Cape = new(
            Trunk(1460, 140, 80, Pick(88, 80), "chest", 0), Trunk(1380, 184, 110, Pick(120, 104), "chest", 0),
            Trunk(1200, 200, 110, Pick(134, 118), "chest", 0), Trunk(800, 270, 110, 172, "chest", 0))
        {
            Folds = [new(15, 7, 820, 330)],
        };
        // The collar's top ring follows the neck bone and the others the chest, so it bends with
        // the head's movement.
        var neck = Pick(58, 48);
        Collar = new(new(1470, neck + 14, neck + 14, neck + 14, "chest"), new(1505, neck, neck + 2, neck + 2, "chest", Z: 2),
            new(1570, neck + 6, neck + 4, neck + 8, "neck", Z: 2));
        Arm = new(
            Limb(1462, 0, "shoulder.r", Pick(146, 132), 0), Limb(1405, 57, "arm.r", Pick(178, 168), 0),
            Limb(1300, 52, "arm.r", Pick(213, 209), -5),
            Limb(1195, 45, "arm.r", 242, -9), Limb(1100, 46, "forearm.r", 262, 0), Limb(990, 36, "twist.r", 281, 29),
                Limb(880, 25, "twist.r", 299, 56))
        {
            Squareness = 2,
            IsPaired = true,
            Folds = [new(2, 2.5f, 1150, 70, 0.09f)],
        };
        // Offsets the thinner female limbs for the legs only: 0.86 * 1.12 is about 0.96. The rings
        // at the hips and ankles do not use it.
        var thigh = Pick(1, 1.12f);
        Leg = new(
            Limb(1000, 50, "hips", 76, 0), Limb(890, 86 * thigh, "thigh.r", 90, 0), Limb(740, 78 * thigh, "thigh.r", 102, 10),
            Limb(560, 57 * thigh, "thigh.r", 111, 19), Limb(455, 55 * thigh, "shin.r", 112, 13), Limb(350, 59 * thigh, "shin.r", 112, -4),
            Limb(150, 42, "shin.r", 112, -22), Limb(70, 43, "foot.r", 112, -24))
        {
            Squareness = 2,
            IsPaired = true,
            Folds = [new(2, 3, 520, 80, 0.07f)],
        };
        var shoe = Pick(1, 0.9f);
        Foot = new(
            new(0, 50 * shoe, 150 * shoe, 72, "foot.r", 0, 114), new(34, 51 * shoe, 148 * shoe, 74, "foot.r", 0, 114),
            new(66, 46 * shoe, 104 * shoe, 62, "foot.r", -8, 113), new(100, 42 * shoe, 58, 48, "foot.r", -20, 112),
                new(140, 36, 38, 38, "shin.r", -22, 112))
        {
            IsPaired = true,
        };
        // Garments.Hands uses the same factor and starts the fingers near the centre of the ring
        // at 806. Change both together, or the fingers separate from the palm.
        var hand = Pick(1, 0.9f);
        Palm = new(
            new(915, 21 * hand, 24 * hand, 24 * hand, "twist.r", 48, 293), new(875, 18 * hand, 26 * hand, 25 * hand, "hand.r", 56, 299),
            new(840, 18 * hand, 38 * hand, 36 * hand, "hand.r", 57, 300), new(806, 14 * hand, 39 * hand, 37 * hand, "hand.r", 57, 301),
                new(789, 0, 0, 0, "hand.r", 57, 301))
        {
            IsPaired = true,
        };

        // The belly grows mostly forwards. For a male waist with width 1 and belly 100, the share
        // of 0.95 gives side 140 + 47.5, front 102 + 95 and back 98 + 14.25.
        Ring Trunk(float y, float side, float front, float back, string bone, float fat) =>
            new(y, side * width + belly * fat * 0.5f, front * width + belly * fat, back * width + belly * fat * 0.15f, bone);

        // Scales only the radii. The centres stay in place for every physique. Ring takes z before
        // x, unlike this function.
        Ring Limb(float y, float radius, string bone, float x, float z) => new(y, radius * limb, radius * limb, radius * limb, bone, z, x);
    }

    public bool IsFemale { get; }

    public Form Torso { get; }

    /// <summary>Down to the knees. Each side follows its thigh.</summary>
    public Form Skirt { get; }

    /// <summary>Down to the floor, for characters that do not walk.</summary>
    public Form Gown { get; }

    /// <summary>Over both shoulders and upper arms.</summary>
    public Form Mantle { get; }

    /// <summary>Attached to the chest, like the scabbard, so that they do not intersect.</summary>
    public Form Cape { get; }

    public Form Collar { get; }

    public Form Arm { get; }

    public Form Palm { get; }

    public Form Leg { get; }

    public Form Foot { get; }

    public float Pick(float male, float female) => IsFemale ? female : male;

    private static BoneWeight FollowThighs(Vector3 point, BoneWeight own)
    {
        // Blends from the left thigh to the right one across 90 mm, because a sudden change at the
        // centre would tear the cloth when the legs part.
        var thighs = HumanSkeleton.Mix(HumanSkeleton.Mirror(RightThigh), RightThigh, Smooth.Part(-45, 45, point.X));
        // The middle of the front hangs between the thighs when both are raised, as a rider's are.
        var hangs = Smooth.Part(50, 10, MathF.Abs(point.X)) * Smooth.Part(0, 60, point.Z);
        // Points above 1000 keep their own weight, so the waist stays still, and those below 840
        // follow the thighs fully, except where the front hangs.
        return HumanSkeleton.Mix(own, thighs, Smooth.Part(1000, 840, point.Y) * (1 - hangs));
    }

    /// <summary>
    /// Changing arms abruptly at x = 0 leaves no seam, because the arm's share is 0 up to 120 from
    /// the centre. It is complete from 215 outwards and below 1410.
    /// </summary>
    private static BoneWeight FollowArms(Vector3 point, BoneWeight own) => HumanSkeleton.Mix(
        own, point.X > 0 ? RightArm : HumanSkeleton.Mirror(RightArm),
        Smooth.Part(120, 215, MathF.Abs(point.X)) * Smooth.Part(1500, 1410, point.Y));
}
