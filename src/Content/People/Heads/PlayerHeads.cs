/*
 * Maps the slug of each selectable head to a function that makes its definition for either gender.
 * Find looks up the slug and calls the function, so each call yields a new HeadPlan. The hair is
 * only stored in the plan as an action and runs later, when HeadShaper.Shape passes it a
 * HairShaper. The private methods hold the styles that take more than one call.
 */
namespace MorvaneWorld.Content.People;

/// <summary>The selectable heads of the player, each in a male and a female version.</summary>
public static class PlayerHeads
{
    /// <summary>
    /// The flag also enters the plan as IsFemale and picks the defaults of EyeSlope, Lid and
    /// BrowThickness. A value set here replaces both defaults: the Lid of 0.2 in "head_grey_temple"
    /// applies to either gender instead of 0.08 or 0.11. The dictionary keeps the order of
    /// insertion, which is thus the order of Slugs.
    /// </summary>
    private static readonly OrderedDictionary<string, Func<bool, HeadPlan>> All = new()
    {
        ["head_plain_face"] = female => new(female, SkinTone.Warm, "5E402A", "5E8046", female ? hair => hair.Bob() : hair => hair.Tousled())
        {
            Cheeks = female ? 2 : 0,
            Rest = new(Smile: 0.3f),
        },
        ["head_grey_temple"] = female => new(female, SkinTone.Weathered, "4A4442", "6A8496", female ? GreyCrop : GreyBeard)
        {
            Age = female ? 0.45f : 0.7f,
            Cheeks = -3,
            Nose = 1.12f,
            Lid = 0.2f,
            EyeSlope = 0.02f,
            Chin = 2,
            Rest = new(Frown: 0.15f, Smile: 0.15f),
        },
        ["head_broken_nose"] = female =>
            new(female, SkinTone.Olive, "30251F", "7A5630", female ? hair => hair.Ponytail() : hair => hair.Cropped())
            {
                Jaw = female ? 1.05f : 1.14f,
                NoseWidth = 1.25f,
                NoseHump = 4,
                Stubble = female ? 0 : 1,
                BrowThickness = female ? 7 : 11,
                EyeSize = 0.92f,
                Rest = new(Frown: 0.3f, Smile: 0.15f, Smirk: 0.6f),
            },
        ["head_ash_braid"] = female => new(female, SkinTone.Pale, "BDB6A8", "5C84AC", female ? PartedBraid : BraidAndMoustache)
        {
            BrowColor = "7C7266",
            Jaw = 0.95f,
            Chin = 4,
            NoseWidth = 0.9f,
            Cheeks = -1,
        },
        ["head_candle_scar"] = female => new(female, SkinTone.Rosy, "B0562A", "5E8A52", female ? hair => hair.Long() : hair => hair.Windswept())
        {
            BrowColor = "8A4424",
            Freckles = 1,
            Scar = 1,
            Jaw = 0.94f,
            Chin = -3,
            Nose = 0.88f,
            EyeSize = 1.06f,
            Rest = new(Smile: 0.35f, Smirk: 0.35f),
        },
        ["head_river_tattoo"] = female => new(female, SkinTone.Dark, "2A2220", "5A3A22", female ? hair => hair.Curls() : hair => hair.Topknot())
        {
            Tattoo = 1,
            NoseWidth = 1.35f,
            Nose = 0.9f,
            Lips = 1.4f,
            Cheeks = 3,
            Jaw = 1.04f,
            Stubble = female ? 0 : 0.5f,
        },
    };

    public static IEnumerable<string> Slugs => All.Keys;

    /// <summary>
    /// An unknown slug throws a KeyNotFoundException. Any gender other than Female yields the male
    /// version.
    /// </summary>
    internal static HeadPlan Find(string slug, Gender gender) => All[slug](gender == Gender.Female);

    private static void GreyCrop(HairShaper hair)
    {
        hair.Swept(temples: "B4B0AA");
        hair.Earrings(Garments.Brass);
    }

    private static void GreyBeard(HairShaper hair)
    {
        // Temples and beard get their own colours, both lighter than the plan's hair colour,
        // 4A4442.
        hair.Swept(temples: "B4B0AA");
        hair.ShortBeard("77716C");
    }

    private static void PartedBraid(HairShaper hair)
    {
        hair.Parted();
        hair.Braid();
    }

    private static void BraidAndMoustache(HairShaper hair)
    {
        hair.Swept(temples: "A8A092");
        hair.Braid();
        hair.Moustache(droop: 26);
    }
}
