/*
 * Dresses the story's characters by placing layers of cloth on the body that a Garments object
 * holds. Each method returns nothing: its pieces collect in that object's ShapeBuilder, and
 * Outfit.Shape builds the mesh after its Dress action has run. Heights are millimetres above the
 * floor, and angles are degrees from the front, with 180 at the back and positive values on the
 * wearer's right. Lift is the distance from the body and decides which layer is visible, so a new
 * piece needs a lift that fits between those of its neighbours.
 */
using static MorvaneWorld.Content.People.Garments;
using static MorvaneWorld.Content.People.Paint;

namespace MorvaneWorld.Content.People;

/// <summary>The clothes of the story's characters.</summary>
internal static class Costumes
{
    public static void Shopkeeper(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var vest = Cloth("2F7078");
        var apron = Cloth("B0763C");
        wear.Shirt(Linen);
        wear.Vest(vest, 1250);
        // The strips trace the vest's V: their last point, at angle 2 and height 1240, lies just
        // below the neckline of 1250. Lifts of 12 to 14 keep them above the vest's 10.
        shape.Locks(body.Torso, vest.Shaded(0.78f), 54, 6, 62, 1484, 12, 34, 1420, 14, 17, 1330, 14, 2, 1240, 13);
        wear.Buttons(Brass, 0, 1225, 1115, 3, 12, 11);
        // The chain starts at 1170, the height of the middle button (1225, 1170, 1115), and ends
        // at angle 34 on the leather strip, which spans 24 to 44.
        shape.Strap(body.Torso, Brass, 6, 1, 1170, 14, 12, 1132, 14, 24, 1138, 14, 34, 1185, 14);
        shape.Strap(body.Torso, Leather, 11, 24, 1190, 13, 44, 1190, 13);
        wear.Sleeves(Linen, end: 1010, lift: 6);
        wear.Cuffs(Linen.Shaded(1.06f), 1055, 1000, 13);
        wear.Cuffs(vest, 1300, 1275, 10);
        wear.Hands();
        wear.Trousers(Cloth("50423C"));
        wear.Boots(Leather, 230);
        // Closes the hips behind the apron, which only reaches from -84 to 84. The lift of 2 keeps
        // it under the apron's 10.
        wear.Tails(Cloth("50423C"), 880, lift: 2);
        shape.Sheet(body.Skirt, apron, Waist, 500, 10, -84, 84, hangs: true);
        shape.Sheet(body.Skirt, apron.Shaded(0.88f), 960, 840, 16, -22, 22);
        wear.Belt(Leather, Brass);
    }

    public static void Widow(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var black = Cloth("302C3C");
        var lace = Cloth("E6E2DC");
        wear.Shirt(black);
        // The highest button, at 1170, is below the shawl's front point at 1185, so the shawl does
        // not cover it.
        wear.Buttons(Silver, 0, 1170, 1105, 3, 5, 6);
        wear.Sleeves(black, underMantle: true);
        wear.Cuffs(lace, 945, 892, 7);
        wear.Hands();
        // The gown ends 20 above the floor, so this outfit needs neither trousers nor boots.
        shape.Hem(shape.Sheet(body.Gown, black, Waist, 20, 5, hangs: true), Cloth("5C3466"), 70);
        shape.Sheet(body.Torso, Cloth("201C28"), 1090, 1040, 16);
        var shawl = shape.Sheet(
            body.Mantle, Cloth("6C3C78"), Edge.Of(0, 1385, 26, 1455, 60, 1496, 180, 1504),
                Edge.Of(0, 1185, 40, 1285, 90, 1310, 140, 1260, 180, 1140), 6, hangs: true);
        shape.Hem(shawl, Cloth("B8B4C4"), 13);
        shape.TopHem(shawl with { Lift = shawl.Lift + 3 }, lace, 20);
        shape.Stud(body.Mantle, Silver, 0, 1368, 10, 20);
        shape.Stud(body.Mantle, Metal("C8283A"), 0, 1368, 17, 12);
        shape.TopHem(wear.Collar(black, 1548), lace, 11);
    }

    public static void Flautist(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var yellow = Cloth("E0AC34");
        var blue = Cloth("3A4C86");
        shape.Sheet(body.Torso, yellow, 1502, 1030, 3, 0, 180);
        shape.Sheet(body.Torso, blue, 1502, 1030, 3, -180, 0);
        wear.Buttons(Cloth("B5402C"), 0, 1400, 1120, 6, 5);
        wear.Sleeves(Linen);
        shape.Hem(shape.Sheet(body.Arm, blue, body.Arm.Top, 1270, 15), yellow, 18);
        for (var angle = 0; angle < 200; angle += 60)
            shape.Lock(body.Arm, yellow, 24, 4, angle, 1440, 16, angle, 1370, 17, angle, 1295, 16);
        wear.Cuffs(blue, 950);
        wear.Hands();
        wear.Trousers(Cloth("8A3830"));
        wear.Boots(Cloth("6E4830"), 240, yellow);
        // Thirteen points, 15 degrees apart, alternate between 880 and 815 from front to back: 0
        // is high, 15 low, 30 high. Both halves of the skirt share this edge.
        var dags = Edge.Of([.. Enumerable.Range(0, 13).SelectMany(i => (float[])[i * 15, i % 2 == 0 ? 880 : 815])]);
        // The colours change sides at the waist: blue is on the right here, but on the left of the
        // torso.
        shape.Sheet(body.Skirt, blue, Waist, dags, 7, 0, 180, hangs: true);
        shape.Sheet(body.Skirt, yellow, Waist, dags, 7, -180, 0, hangs: true);
        wear.Belt(Leather, Brass);
        wear.Pouch(Cloth("B5402C"), 52);
        var points = Edge.Of([.. Enumerable.Range(0, 9).SelectMany(i => (float[])[i * 22.5f, i % 2 == 0 ? 1462 : i is 3 or 5 ? 1445 : 1405])]);
        shape.Sheet(body.Torso, Linen, 1502, points, 10);
        wear.Collar(Linen, 1530, gap: 14);
    }

    public static void Baker(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var blue = Cloth("4468A0");
        wear.Shirt(Linen, neckline: 1425);
        shape.TopHem(shape.Sheet(body.Torso, blue, Edge.Of(0, 1290, 40, 1320, 90, 1300, 180, 1360), Waist - 10, 10), Cloth("2C4470"), 14);
        foreach (var side in (float[])[-1, 1])
        {
            shape.Strap(body.Torso, blue, 36, side * 36, 1305, 12, side * 52, 1455, 8, side * 125, 1460, 8, side * 148, 1335, 12);
            // Each pass of the outer loop adds one diagonal of every cross. At 1245, side -1 runs
            // from angle 8, height 1267 to angle -8, height 1223 with lift 12, and side 1 crosses
            // it with lift 14. Equal lifts would make the two straps coincide in the middle.
            foreach (var y in (float[])[1245, 1195, 1145])
                shape.Strap(body.Torso, Linen, 5, side * -8, y + 22, 13 + side, side * 8, y - 22, 13 + side);
        }

        wear.Sleeves(Linen, end: 1160, lift: 8);
        wear.Cuffs(Linen.Shaded(1.06f), 1205, 1152, 14);
        wear.Hands();
        shape.Sheet(body.Gown, Cloth("8C4A34"), Waist, 20, 9, hangs: true);
        shape.Hem(shape.Sheet(body.Gown, Cloth("F0EADA"), Waist, 380, 12, -52, 52), blue, 26);
        shape.Sheet(body.Torso, Cloth("F0EADA"), 1085, 1045, 20);
    }

    public static void Ferryman(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var body = wear.Figure;
        var knit = Cloth("C8C0A8");
        var oilskin = Cloth("5E6E3E");
        wear.Shirt(knit);
        // Five stripes, from 1130 to 1410. Their lift of 6 is between the knit's 3 and the
        // oilskin's 12, and their ends at 42 disappear under the oilskin, which starts at 26.
        for (var y = 1130; y < 1440; y += 70)
            shape.Sheet(body.Torso, Cloth("4A6478"), y + 26, y, 6, -42, 42);
        shape.Sheet(body.Torso, oilskin, 1494, Waist - 15, 12, 26, 334);
        shape.Locks(body.Torso, oilskin.Shaded(0.75f), 60, 7, 64, 1484, 14, 42, 1420, 16, 33, 1330, 16, 28, 1220, 15);
        wear.Sleeves(oilskin, end: 1060, lift: 7);
        wear.Cuffs(knit, 1105, 1050, 14);
        wear.Hands();
        wear.Trousers(Cloth("4A4440"));
        wear.Boots(Cloth("2E2A28"), 470, Cloth("443C36"));
        wear.Tails(oilskin, 740, gap: 22);
        shape.Sheet(body.Torso, Cloth("A8402E"), 1100, 1035, 21);
        wear.Collar(knit, 1540);
    }

    public static void ErrandBoy(Garments wear)
    {
        var shape = wear.ShapeBuilder;
        var smock = Cloth("8496A4");
        wear.Shirt(smock);
        wear.Sleeves(smock, end: 960, lift: 8);
        wear.Hands();
        wear.Trousers(Cloth("6A5440"));
        wear.Boots(Leather, 200);
        wear.Tails(smock, 760);
        shape.Sheet(wear.Figure.Skirt, Cloth("C8A060"), 930, 840, 13, 18, 48);
        shape.Sheet(wear.Figure.Torso, Cloth("C8B484"), 1075, 1050, 18);
        wear.Baldric(Cloth("8A5C38"), 8);
        // Angle -62 is on the left hip, near the lower ends of the baldric at -80.
        wear.Pouch(Cloth("8A5C38"), -62);
        wear.Hood(Cloth("D8782C"));
    }
}
