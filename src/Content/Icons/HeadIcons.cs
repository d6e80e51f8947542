/*
 * Paints a portrait of a player's head from flat layers, so that the icon agrees with the head's
 * model. Draw settles on a key of the Hair table, finds the matching HeadPlan in PlayerHeads, and
 * takes skin, hair colour, jaw and marks from it. Only the outlines of the hair and two beards are
 * kept here. The layers go from back to front: rear hair, neck, clothes, face, features, beard and
 * front hair, and each relies on the later ones to cover its edges.
 */
using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Icons;

/// <summary>The icons of the player's heads, with the skin, hair and marks of their models.</summary>
internal static class HeadIcons
{
    private const string Parted = "M27 50 C20 18 38 10 50 10 C62 10 80 18 73 50 C70 36 60 30 50 21 C40 30 30 36 27 50 Z";
    private const string Swept = "M28 48 C20 20 36 9 52 9 C68 9 80 22 72 48 L68 33 C60 25 40 25 32 33 Z";
    private const string Cropped = "M28 46 C24 22 36 14 50 14 C64 14 76 22 72 46 L68 31 Q50 25 32 31 Z";
    private const string Tousled =
        "M28 50 L22 30 L29 28 L28 15 L39 16 L46 6 L54 13 L67 9 L68 19 L78 26 L72 50 L67 32 L58 37 L55 29 L43 37 L41 30 L33 35 Z";
    private const string Braid = "M66 50 Q82 56 77 68 Q84 76 77 84 Q80 92 73 97 Q66 90 69 83 Q62 76 68 68 Z";

    // The hair behind and before the face.
    private static readonly Dictionary<string, (string Back, string Front)> Hair = new()
    {
        ["plain_face_male"] = ("", Tousled),
        ["plain_face_female"] = ("M22 72 C12 30 28 9 50 9 C72 9 88 30 78 72 Q50 80 22 72 Z",
            "M26 52 C20 18 38 10 50 10 C64 10 80 18 74 52 L68 34 Q46 38 38 28 Q30 36 26 52 Z"),
        ["grey_temple_male"] = ("", Swept),
        ["grey_temple_female"] = ("M26 60 Q18 30 50 20 Q82 30 74 60 Z", Swept),
        ["broken_nose_male"] = ("", Cropped),
        ["broken_nose_female"] = ("M56 14 C84 0 94 40 82 76 C80 56 74 46 64 36 Z", Cropped),
        ["ash_braid_male"] = (Braid, Swept),
        ["ash_braid_female"] = (Braid, Parted),
        ["candle_scar_male"] = ("M24 62 Q16 30 50 20 Q86 26 80 60 Z", "M27 50 C16 22 34 8 54 9 L82 12 L74 20 L84 30 L73 50 L68 30 Q50 38 36 29 Z"),
        ["candle_scar_female"] = ("M16 94 C22 60 10 10 50 9 C90 10 78 60 84 94 Z", Parted),
        ["river_tattoo_male"] = ("M42 18 C34 -2 66 -2 58 18 Z", Cropped),
        ["river_tattoo_female"] = ("M24 64 Q8 58 15 44 Q6 28 21 22 Q22 6 38 8 Q50 -2 62 8 Q78 6 79 22 Q94 28 85 44 Q92 58 76 64 Z", Cropped),
    };

    /// <param name="name">The head's slug without "head_", with or without a gender at its end.</param>
    public static void Draw(IconPen pen, string name)
    {
        // Tries the name as it is, then as a male head, and finally takes the first entry.
        // "ash_braid" becomes "ash_braid_male", and an unknown name becomes "plain_face_male",
        // because a dictionary that is only filled lists its keys in the order of insertion.
        // Reordering the table would change that fallback.
        var key = Hair.ContainsKey(name) ? name : Hair.ContainsKey(name + "_male") ? name + "_male" : Hair.Keys.First();
        var gender = key.EndsWith("_female", StringComparison.Ordinal) ? Gender.Female : Gender.Male;
        // Cuts the gender off at the last underscore: "ash_braid_female" gives "head_ash_braid"
        // with Gender.Female. Each key of Hair therefore has to end in "_male" or "_female".
        var plan = PlayerHeads.Find("head_" + key[..key.LastIndexOf('_')], gender);
        var skin = SkinTones.ColorOf(plan.Skin);
        var hair = Color.FromHex(plan.HairColor).Lighter(0.06f);
        var (back, front) = Hair[key];
        if (back.Length > 0)
            pen.Solid(IconPen.Path(back), hair.Darker(0.85f), contour: 3.5f, depth: 1.5f);
        pen.Solid(IconPen.Block(41, 68, 18, 24), skin.Darker(0.8f), contour: 3, depth: 0);
        pen.Solid(IconPen.Path("M20 99 Q22 86 39 83 L50 92 L61 83 Q78 86 80 99 Z"), Color.FromHex("6E5A44"), contour: 3.5f, depth: 1.5f);
        // Half the width of the jaw, narrower for women. With plan.Jaw at 1 a man gets 17, so the
        // jaw runs from 33 to 67. The cast to int also keeps the path text valid: a fraction would
        // be written with a decimal comma in some cultures, and path data reads a comma as a
        // separator.
        var jaw = (int)((plan.IsFemale ? 11 : 17) * plan.Jaw);
        pen.Solid(IconPen.Path($"M50 18 C66 18 73 30 72 50 Q71 66 {50 + jaw} 74 Q50 86 {50 - jaw} 74 Q29 66 28 50 C27 30 34 18 50 18 Z"),
            skin.Lighter(0.06f), contour: 3, depth: 1);
        DrawFeatures(pen, plan, skin, hair);
        // Two male heads have a beard that the hair table does not cover. It has to follow
        // DrawFeatures, or the stubble and the mouth would be painted over it.
        if (key == "grey_temple_male")
            pen.Solid(IconPen.Path("M29 56 Q36 68 43 64 H57 Q64 68 71 56 Q72 84 50 86 Q28 84 29 56 Z M43 69 H57 V72 H43 Z"),
                Color.FromHex("8A847E"), 2, 1);
        else if (key == "ash_braid_male")
            pen.Solid(IconPen.Stroke("M39 76 Q39 65 50 66 Q61 65 61 76", 4), hair, contour: 2, depth: 0);
        // Comes last so that the fringe lies over the forehead and the edge of the face.
        pen.Solid(IconPen.Path(front), hair, contour: 3, depth: 1.5f);
    }

    /// <summary>
    /// Stubble, scar and tattoo are always drawn and rely on their alpha: a plan value of 0 makes
    /// them invisible, so no case needs a branch. The stubble goes first to stay beneath the mouth.
    /// </summary>
    private static void DrawFeatures(IconPen pen, HeadPlan plan, Color skin, Color hair)
    {
        pen.Flat(IconPen.Path("M30 58 Q38 66 50 63 Q62 66 70 58 Q68 80 50 80 Q32 80 30 58 Z"), hair.WithAlpha(plan.Stubble * 0.35f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The eyes sit at x = 40 and 60. Multiplying by side mirrors the brow, which runs from
            // its inner to its outer end: 45 to 34 on the left, 55 to 66 on the right. x stays an
            // int because it is written into path texts.
            var x = 50 + side * 10;
            pen.Flat(IconPen.Oval(x, 49, 5, 3.2f), Palette.Bone.Lighter(0.5f));
            pen.Flat(IconPen.Circle(x, 49, 2.8f), Color.FromHex(plan.Iris).Darker(0.6f));
            pen.Flat(IconPen.Stroke($"M{x - 5} 48 Q{x} 44 {x + 5} 48", plan.IsFemale ? 2 : 1.2f), Palette.Night);
            pen.Flat(IconPen.Stroke($"M{x - side * 5} 42 Q{x} 39 {x + side * 6} 42", plan.BrowThickness * 0.34f), hair.Darker(0.6f));
        }

        pen.Flat(IconPen.Stroke("M49 53 L47 61 H52", 1.8f), skin.Darker(0.6f));
        pen.Flat(IconPen.Stroke("M44 69 Q50 72 56 69", plan.IsFemale ? 3.4f : 2), Color.FromHex(plan.IsFemale ? "9C4640" : "6E3A30"));
        pen.Flat(IconPen.Stroke("M63 53 L65 65", 2), Color.FromHex("A85A50").WithAlpha(plan.Scar));
        pen.Flat(IconPen.Stroke("M33 55 q4 4 1 9 M38 56 q3 4 1 8", 1.8f), Palette.Frost.WithAlpha(plan.Tattoo));
    }
}
