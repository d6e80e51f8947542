/*
 * Dresses the player: each slug leads to a method that assembles one armour, and Find pairs it
 * with a build for the gender in an Outfit. The method receives a Garments, calls it for common
 * pieces such as shirt and boots, and lays further sheets, straps and studs on the forms of its
 * figure through the ShapeBuilder. Angles are in degrees, with 0 in front and 180 at the back, and
 * heights are in millimetres. A greater lift puts a layer above its neighbours. Hem and TopHem
 * trim the sheet that another call returns.
 */
using static MorvaneWorld.Content.People.Garments;
using static MorvaneWorld.Content.People.Paint;

namespace MorvaneWorld.Content.People;

/// <summary>The player's armours. Each has a distinctive colour on the back, which is the side visible on the map.</summary>
public static class Armors
{
    /// <summary>Worn over the first armour until the prologue ends.</summary>
    internal static readonly Outfit Cloak = new(BorrowedCloak, new(IsFemale: false));

    /// <summary>
    /// The order of insertion is that of Slugs. Each key needs an entry in Sleeves too, or SleeveOf
    /// throws.
    /// </summary>
    private static readonly OrderedDictionary<string, Action<Garments>> All = new()
    {
        ["armor_travellers_wool"] = TravellersWool,
        ["armor_gravediggers_coat"] = GravediggersCoat,
        ["armor_bell_founders_apron"] = BellFoundersApron,
        ["armor_toll_collectors_mail"] = TollCollectorsMail,
        ["armor_mourners_velvet"] = MournersVelvet,
        ["armor_absent_knights_plate"] = AbsentKnightsPlate,
    };

    /// <summary>
    /// These colours are written out separately from the outfits: 8A5C38 is also the wool in
    /// TravellersWool, so a change there has to be repeated here.
    /// </summary>
    private static readonly Dictionary<string, SleeveColors> Sleeves = new()
    {
        ["armor_travellers_wool"] = new(Color.FromHex("8A5C38"), Color.FromHex("7E3426"), Brass.Color),
        ["armor_gravediggers_coat"] = new(Color.FromHex("35505C"), Color.FromHex("C0783A"), Brass.Color),
        ["armor_bell_founders_apron"] = new(Color.FromHex("4F8A7C"), Color.FromHex("6A4428"), Color.FromHex("D09A48")),
        ["armor_toll_collectors_mail"] = new(Color.FromHex("848C98").WithAlpha(0.4f), Color.FromHex("7C2630"), Brass.Color),
        ["armor_mourners_velvet"] = new(Color.FromHex("6E3688"), Color.FromHex("302A3C"), Silver.Color),
        ["armor_absent_knights_plate"] = new(Color.FromHex("8796AE").WithAlpha(0.4f), Color.FromHex("B88C3C").WithAlpha(0.4f), Brass.Color),
    };

    public static IEnumerable<string> Slugs => All.Keys;

    /// <summary>Its colours in a fight, where only an arm is visible.</summary>
    public static SleeveColors SleeveOf(string slug) => Sleeves[slug];

    internal static Outfit Find(string slug, Gender gender) => new(All[slug], new(gender == Gender.Female));

    private static void BorrowedCloak(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var wool = Cloth("C8502A");
        shape.Hem(wear.Mantle(wool, 1270, 1230, lift: 16), Cloth("E8C890"), 18);
        // The edge consists of pairs of angle and height. It is only given up to 180 and serves
        // both sides: 238 is as far from the back as 122.
        shape.Sheet(body.Cape, wool, 1380, Edge.Of(120, 900, 150, 850, 165, 880, 180, 830), 6, 122, 238, hangs: true);
        shape.Sheet(body.Cape, Cloth("D8A85A"), 1060, 960, 12, 140, 166);
        wear.Hood(wool, lift: 8);
    }

    private static void TravellersWool(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var wool = Cloth("8A5C38");
        var hood = Cloth("B5402C");
        wear.Shirt(wool);
        // underMantle is set in those outfits that also cover the shoulders with a mantle, so keep
        // it in step with them.
        wear.Sleeves(Linen, underMantle: true, lift: 5);
        wear.Cuffs(Leather, 1050);
        wear.Hands();
        wear.Trousers(Cloth("4A5048"));
        wear.Boots(Cloth("553624"), 420, Cloth("6E4830"));
        shape.Hem(wear.Tails(wool, Edge.Of(0, 790, 90, 815, 180, 770), gap: 7), Cloth("5E3C26"), 20);
        wear.Belt(Leather, Brass);
        wear.Pouch(Cloth("6E4830"), 58);
        wear.Baldric(Leather, 9);
        foreach (var y in (float[])[1225, 1185, 1145])
        {
            // Two laces cross within 28 mm, for y = 1225 from 1239 to 1211. The second has a lift
            // of 6 instead of 5, so that it passes over the first.
            shape.Strap(body.Torso, Linen, 5, -6, y + 14, 5, 6, y - 14, 5);
            shape.Strap(body.Torso, Linen, 5, 6, y + 14, 6, -6, y - 14, 6);
        }

        shape.Hem(wear.Mantle(hood, 1295, 1200), Cloth("E2BC6C"), 14);
        wear.Hood(hood);
        shape.Stud(body.Mantle, Brass, 0, 1425, 9, 14);
    }

    private static void GravediggersCoat(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var coat = Cloth("35505C");
        var lining = Cloth("C0783A");
        wear.Shirt(coat);
        wear.Sleeves(coat, underMantle: true, lift: 5);
        wear.Cuffs(lining, 985, lift: 13);
        wear.Hands(Cloth("5C4838"));
        wear.Trousers(Cloth("34323A"));
        wear.Boots(Cloth("2E2622"), 400);
        shape.Sheet(body.Leg, Cloth("6A5238"), Edge.Of(0, 170, 60, 210, 120, 160, 180, 200), 85, 9);
        shape.Hem(wear.Tails(coat, 530, gap: 12), Cloth("5E4C3A"), 46);
        foreach (var side in (float[])[-1, 1])
        {
            wear.Buttons(Brass, side * 18, 1270, 1125, 3, 5);
            shape.Sheet(body.Skirt, coat.Shaded(0.8f), 930, 880, 15, side * 55 - 20, side * 55 + 20);
        }

        wear.Belt(Leather, Brass);
        wear.Mantle(coat, 1310, 1230);
        // A shorter second tier above the mantle. It ends at 1385 in front, 1405 at the sides and
        // 1340 at the back.
        shape.Hem(shape.Sheet(body.Mantle, coat.Shaded(1.15f), 1512, Edge.Of(0, 1385, 90, 1405, 180, 1340), 13), lining, 12);
        wear.Collar(lining, 1568, gap: 26);
    }

    private static void BellFoundersApron(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var apron = Cloth("A65E2C");
        var bronze = Metal("D09A48");
        var shirt = Cloth("4F8A7C");
        wear.Shirt(shirt, neckline: 1420);
        wear.Sleeves(shirt, end: 1170, lift: 5);
        // The rolled cuff spans 1215 to 1165 and so hides the sleeve's end at 1170. The gloves'
        // cuffs only begin at 1040, which leaves part of the forearm bare.
        wear.Cuffs(shirt.Shaded(1.2f), 1215, 1165, 12);
        shape.TopHem(wear.Cuffs(Cloth("6A4428"), 1040, 885, 10), bronze, 16);
        wear.Hands(Cloth("6A4428"));
        wear.Trousers(Cloth("54423A"));
        wear.Boots(Cloth("362A24"), 300, Cloth("4C3A2E"));
        wear.Tails(shirt, 880, lift: 10);
        // The bib ends at Waist - 10 and the apron's skirt begins at Waist, so they overlap by 10
        // mm. The belt needs its lift of 28 to lie above both, which have 11 and 17.
        shape.Sheet(body.Torso, apron, Edge.Of(0, 1375, 32, 1375, 48, 1230, 75, 1150), Waist - 10, 11, -75, 75);
        shape.Hem(shape.Sheet(body.Skirt, apron, Waist, Edge.Of(0, 540, 50, 555, 78, 640), 17, -78, 78, hangs: true), Leather, 22);
        foreach (var side in (float[])[-1, 1])
        {
            // Each strap runs from the bib over the shoulder and on to 225 degrees, which is past
            // the middle of the back, so the two cross at 180. There, 8 + side gives lifts of 7
            // and 9, and one passes over the other.
            shape.Strap(body.Torso, Leather, 30, side * 25, 1360, 15, side * 48, 1462, 8, side * 125, 1462, 8, side * 180, 1280, 8 + side,
                side * 225, 1090, 8);
            shape.Stud(body.Torso, bronze, side * 25, 1355, 18, 12);
        }

        // The sloping upper edge gives the outline of a bell, 4 above the apron's lift of 11. The
        // stud after it forms the clapper.
        shape.Sheet(body.Torso, bronze, Edge.Of(0, 1290, 6, 1282, 10, 1225, 16, 1196), 1190, 15, -16, 16);
        shape.Stud(body.Torso, bronze, 0, 1180, 14, 10);
        wear.Belt(Leather, bronze, lift: 28);
        wear.Pauldrons(bronze, Leather, 1);
    }

    private static void TollCollectorsMail(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var mail = Mail("848C98");
        var tabard = Cloth("A52E38");
        var trim = Cloth("E0B450");
        wear.Shirt(mail);
        wear.Sleeves(Cloth("4A3E40"), underMantle: true);
        shape.Hem(shape.Sheet(body.Arm, mail, 1385, 1200, 8), Brass, 12);
        shape.TopHem(wear.Cuffs(Leather, 1040), Brass, 12);
        wear.Hands(Leather);
        wear.Trousers(Cloth("443C42"));
        wear.Boots(Cloth("362824"), 430);
        // The knee plate tapers to the sides: it is 570 - 440 = 130 mm high in front, but 520 -
        // 490 = 30 mm at 70 degrees.
        shape.Sheet(body.Leg, Silver, Edge.Of(0, 570, 70, 520), Edge.Of(0, 440, 70, 490), 13, -70, 70);
        shape.Hem(wear.Tails(mail, 760, lift: 5), Brass, 14);
        // Front and back get the same panels. The lower edge is therefore symmetrical about 90
        // degrees: the tip is at 610 in both middles, and the corners, 36 degrees away, are at
        // 670.
        foreach (var middle in (float[])[0, 180])
        {
            shape.Sheet(body.Torso, tabard, 1420, Waist - 10, 16, middle - 46, middle + 46);
            shape.Hem(shape.Sheet(body.Skirt, tabard, Waist, Edge.Of(0, 610, 36, 670, 144, 670, 180, 610), 14, middle - 36, middle + 36,
                hangs: true), trim, 24);
            shape.Stud(body.Torso, Brass, middle, 1210, 19, 42);
            // The smaller stud needs the greater lift, 37 against 19, to show on top of the brass
            // one.
            shape.Stud(body.Torso, tabard, middle, 1210, 37, 15);
        }

        wear.Belt(Leather, Brass, lift: 28);
        wear.Pouch(trim.Shaded(0.8f), 58);
        shape.Hem(wear.Mantle(mail, 1340, 1320), Brass, 13);
        wear.Collar(tabard, 1535);
    }

    private static void MournersVelvet(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var black = Cloth("302A3C");
        var velvet = Cloth("6E3688");
        var lace = Cloth("ECE8E0");
        wear.Shirt(lace);
        shape.TopHem(wear.Vest(black, 1290), Silver, 10);
        wear.Buttons(Silver, 0, 1255, 1120, 4, 12, 8);
        wear.Sleeves(black, underMantle: true);
        wear.Cuffs(velvet, 1000, 925, 10);
        // The lace begins 5 mm above the end of the velvet and has less lift, so it emerges from
        // beneath it.
        wear.Cuffs(lace, 930, 884, 7);
        wear.Hands(Cloth("403850"));
        wear.Trousers(Cloth("2A2632"));
        wear.Boots(Cloth("221E26"), 450, black);
        shape.Hem(wear.Tails(black, Edge.Of(0, 860, 60, 720, 180, 560), gap: 10), Silver, 12);
        wear.Belt(velvet, Silver);
        shape.Hem(shape.Sheet(body.Cape, velvet, 1400, Edge.Of(120, 930, 180, 830), 2, 122, 238, hangs: true), Silver, 16);
        // Leaves 40 degrees open in front, from -20 to 20. The silver strap bridges this gap,
        // sagging to 1398 in the middle, and the studs cover its ends.
        shape.Hem(shape.Sheet(body.Mantle, velvet, 1512, Edge.Of(20, 1400, 50, 1335, 90, 1340, 180, 1290), 8, 20, 340, hangs: true), Silver, 11);
        shape.Strap(body.Mantle, Silver, 8, -24, 1425, 13, 0, 1398, 6, 24, 1425, 13);
        shape.Stud(body.Mantle, Silver, -25, 1425, 12, 15);
        shape.Stud(body.Mantle, Silver, 25, 1425, 12, 15);
        wear.Collar(lace, 1545);
    }

    private static void AbsentKnightsPlate(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var steel = Metal("98A6BC");
        var mail = Mail("5E6470");
        var cape = Cloth("2F5CB0");
        wear.Shirt(mail);
        var breast = shape.Sheet(body.Torso, steel, Edge.Of(0, 1445, 40, 1455, 62, 1400, 90, 1320, 118, 1400, 180, 1460),
            Edge.Of(0, 1130, 50, 1175, 180, 1175), 17);
        shape.TopHem(breast, Brass, 12);
        // Begins at 1190, above the breastplate's lower edge of 1130 to 1175, and has less lift,
        // so it is tucked under the breastplate without a gap.
        shape.Sheet(body.Torso, steel.Shaded(0.88f), 1190, Waist, 10);
        shape.Lock(body.Torso, Brass, 30, 7, 0, 1425, 19, 0, 1300, 19, 0, 1150, 19);
        wear.Sleeves(mail);
        wear.Pauldrons(steel, Brass, 3);
        shape.TopHem(wear.Cuffs(steel, 1085, 888), Brass, 12);
        shape.Stud(body.Arm, steel, 150, 1145, 4, 40);
        wear.Hands(steel.Shaded(0.8f));
        wear.Trousers(mail);
        shape.Sheet(body.Leg, steel, 780, 560, 7, -100, 110);
        shape.Sheet(body.Leg, Brass, Edge.Of(0, 575, 75, 525), Edge.Of(0, 440, 75, 490), 14, -75, 75);
        wear.Boots(steel, 450);
        // Three rings of plates, each 85 mm lower than the last, with 5 less lift so that it lies
        // beneath it, and with a wider opening in front. For i = 2 the lift is 7 and the ring
        // spans 14 to 346 degrees, which leaves 28 open.
        for (var i = 0; i < 3; i++)
            shape.Sheet(body.Skirt, steel.Shaded(1 - i * 0.05f), Waist - i * 85, 965 - i * 85, 17 - i * 5, i * 7, 360 - i * 7, hangs: i == 2);
        wear.Belt(Cloth("6A2E2A"), Brass, lift: 26);
        shape.Hem(shape.Sheet(body.Cape, cape, 1455, 850, 12, 126, 234, hangs: true), Cloth("E0B450"), 26);
        shape.TopHem(wear.Collar(steel, 1540), Brass, 8);
    }
}
