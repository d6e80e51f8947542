/*
 * Holds the story's characters as fixed data, with no behaviour of its own. A member joins a head
 * plan, an outfit and a stance, and object initialisers add size, prop and gesture where the
 * defaults don't fit. Hair is given as a callback that takes a HairShaper, so these fields
 * describe a style without building any geometry when the class is initialised. The contact sheets
 * walk through the list of members and also rely on its order and on the props being distinct.
 */
using MorvaneWorld.People;

namespace MorvaneWorld.Content.People;

/// <summary>The characters of the story.</summary>
public static class Cast
{
    /// <summary>The shopkeeper.</summary>
    public static readonly CastMember Orvik = new("orvik",
        new(IsFemale: false, SkinTone.Weathered, "CEC7BC", "7A5A34", OrviksHair)
        {
            Age = 0.9f,
            Cheeks = 5,
            Jaw = 1.1f,
            Nose = 1.2f,
            NoseWidth = 1.4f,
            EyeSlope = -0.06f,
            Lid = 0.13f,
            EyeSize = 0.95f,
            BrowThickness = 13,
            BrowColor = "FFFAF0",
            Rest = new(Frown: -0.3f, Smile: 0.6f),
        },
        new(Costumes.Shopkeeper, new(IsFemale: false, Belly: 95)), "stand_hand_on_hip")
    { Scale = 0.96f, Thing = Hold.Ledger, Taunt = Gesture.Shrug };

    /// <summary>The toll keeper's widow.</summary>
    public static readonly CastMember Hedda = new("hedda",
        new(IsFemale: true, SkinTone.Pale, "38343E", "6A8496", HeddasHair)
        {
            Age = 0.75f,
            Cheeks = -4,
            Chin = 5,
            Nose = 1.3f,
            NoseWidth = 0.9f,
            Lid = 0.27f,
            Lips = 0.75f,
            Rest = new(Frown: 0.3f, Smile: -0.25f),
        },
        new(Costumes.Widow, new(IsFemale: true, Width: 0.96f)), "stand_hands_folded")
    { Thing = Hold.Letter, Taunt = Gesture.Warn };

    /// <summary>
    /// The head scale stays at 1, so the scale of 1.02 alone makes him about 1.84 metres tall (1.8
    /// * 1.02).
    /// </summary>
    public static readonly CastMember Flautist = new("flautist",
        new(IsFemale: false, SkinTone.Rosy, "D2A04E", "4E8A8C", FlautistsHair)
        {
            Jaw = 0.9f,
            Chin = 1,
            Cheeks = 0,
            Nose = 1.4f,
            NoseWidth = 0.85f,
            EyeSlope = 0.14f,
            BrowThickness = 6,
            BrowColor = "A06E30",
            Rest = new(Brows: 0.3f, Smile: 0.5f, Smirk: 0.6f),
        },
        new(Costumes.Flautist, new(IsFemale: false, Width: 0.92f)), "stand_easy")
    { Scale = 1.02f, Thing = Hold.Flute, Taunt = Gesture.Bow };

    /// <summary>A baker, also used for other villagers.</summary>
    public static readonly CastMember Villager = new("villager",
        new(IsFemale: true, SkinTone.Brown, "3A2820", "6A4424", hair => hair.Headscarf(Paint.Cloth("C44A34"), Paint.Cloth("F0EADA")))
        {
            Cheeks = 5,
            Jaw = 1.03f,
            Chin = -2,
            NoseWidth = 1.25f,
            Lips = 1.15f,
            Age = 0.2f,
            Rest = new(Brows: 0.15f, Smile: 0.55f),
        },
        new(Costumes.Baker, new(IsFemale: true, Belly: 40, Width: 1.06f)), "stand_hand_on_waist")
    { Scale = 0.94f, Thing = Hold.Loaf, Taunt = Gesture.Offer };

    /// <summary>
    /// At a head scale of 1 the eye height is simply HumanSkeleton.EyeHeight * 1.04, so cameras aim
    /// a little higher for him than for an adult of scale 1.
    /// </summary>
    public static readonly CastMember Ferryman = new("ferryman",
        new(IsFemale: false, SkinTone.Olive, "5A4A40", "5E7A6A", FerrymansHair)
        {
            Age = 0.8f,
            Jaw = 1.18f,
            Nose = 1.25f,
            NoseWidth = 1.2f,
            NoseHump = 4,
            EyeSize = 0.88f,
            EyeSlope = -0.1f,
            Lid = 0.26f,
            BrowThickness = 12,
            Stubble = 1,
            Rest = new(Frown: 0.1f),
        },
        new(Costumes.Ferryman, new(IsFemale: false, Belly: 25, Width: 1.08f)), "stand_easy")
    { Scale = 1.04f, Thing = Hold.Lantern, Taunt = Gesture.Think };

    /// <summary>
    /// The head is enlarged against the small body: 0.7 * 1.3 gives 0.91 of an adult's head.
    /// EyeHeight then interpolates with 1.3, which float.Lerp extends past its end value, and the
    /// face picture shows 0.47 * 0.7 * 1.3 = 0.43 metres.
    /// </summary>
    public static readonly CastMember ErrandBoy = new("errand_boy",
        new(IsFemale: false, SkinTone.Warm, "3E2C24", "8A6230", hair => hair.Tousled(mirrored: true))
        {
            Chin = -11,
            Jaw = 0.82f,
            Cheeks = 3,
            Nose = 0.62f,
            NoseWidth = 0.9f,
            EyeSize = 1.14f,
            Lid = 0.05f,
            BrowThickness = 5.5f,
            Freckles = 1,
            Rest = new(Brows: 0.3f, Smile: 0.4f),
        },
        new(Costumes.ErrandBoy, new(IsFemale: false, Width: 0.98f)), "stand_easy")
    { Scale = 0.7f, HeadScale = 1.3f, Thing = Hold.Coin, Taunt = Gesture.Laugh };

    /// <summary>
    /// Static fields are initialised in textual order, so this must stay below the members or it
    /// would collect nulls. The gesture sheet picks from the first four by index, and the prop
    /// sheet uses Thing as a dictionary key, which throws if two members hold the same thing.
    /// </summary>
    public static readonly IReadOnlyList<CastMember> All = [Orvik, Hedda, Flautist, Villager, Ferryman, ErrandBoy];

    /// <summary>
    /// Fringe leaves the crown bare, and the cap covers it. At the back the cap comes down to 52
    /// while the hair reaches up to 70, so no gap shows between them.
    /// </summary>
    private static void OrviksHair(HairShaper hair)
    {
        hair.Fringe();
        hair.LongBeard();
        hair.RoundCap(Paint.Cloth("A8722E"), Paint.Cloth("2F7078"));
    }

    /// <summary>
    /// No hat follows, so the crown stays bald. A droop of 16 lowers the ends of the moustache from
    /// -72 to -88.
    /// </summary>
    private static void FerrymansHair(HairShaper hair)
    {
        hair.Fringe();
        hair.Moustache(droop: 16, width: 26);
    }

    /// <summary>
    /// Bun adds no earrings itself, unlike Topknot and Curls, so they are requested separately.
    /// </summary>
    private static void HeddasHair(HairShaper hair)
    {
        hair.Bun(streak: "C8C4C8");
        hair.Earrings(Garments.Silver);
    }

    /// <summary>
    /// UnderHat makes only the hair, kept close to the skull at the top so that the crown of the
    /// hat fits over it.
    /// </summary>
    private static void FlautistsHair(HairShaper hair)
    {
        hair.UnderHat();
        hair.FeatheredHat(Paint.Cloth("3A4C86"), Paint.Cloth("E0AC34"), Paint.Cloth("F0EADA"));
    }
}
