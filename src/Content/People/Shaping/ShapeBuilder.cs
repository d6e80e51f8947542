/*
 * Collects the parts of a model as grids of vertices and merges them into a surface mesh and an
 * outline mesh with reversed winding. Sheets are only stored at first, because what hides a layer
 * depends on the layers above it; Build turns them into grids once the list is complete. The other
 * parts are converted and appended at once. Both routes end in the private Add, which mirrors
 * paired parts and reads IsOutlined at that moment, so for sheets the value during Build counts.
 * Build appends to the same two meshes, so it is called once, after the last part.
 */
namespace MorvaneWorld.Content.People;

/// <summary>The generated mesh of a head, outfit or prop, and its outline mesh.</summary>
internal sealed record OutlinedMesh(Mesh Surface, Mesh Outline);

/// <summary>Merges the parts of a head, outfit or prop into one mesh. Lengths are in millimetres.</summary>
/// <param name="cell">Cell size of a high-quality mesh. A coarse mesh uses twice the size and omits small parts.</param>
internal sealed class ShapeBuilder(Matrix4x4 space, float cell, bool isCoarse)
{
    private readonly GridMesh surface = new(space);
    private readonly GridMesh outline = new(space);
    /// <summary>
    /// The order is free for covering: Lift decides which layer hides another, not the position in
    /// this list.
    /// </summary>
    private readonly List<Sheet> sheets = [];

    public static ShapeBuilder ForBody(bool isCoarse) => new(Matrix4x4.CreateScale(0.001f), 37, isCoarse);

    /// <summary>Whether the next parts have outlines of their own. Small details on larger parts need none.</summary>
    public bool IsOutlined { get; set; } = true;

    /// <summary>
    /// A coarse body has cells of 37 * 2.2 = 81.4 mm. Above 40 mm, Sheet accepts as few as 8
    /// columns around a form instead of 16.
    /// </summary>
    private float Cell => isCoarse ? cell * 2.2f : cell;

    /// <summary>
    /// Returns the sheet so that it can be passed on to Hem or TopHem. Sheets are immutable, so a
    /// changed copy has to be added itself.
    /// </summary>
    public Sheet Add(Sheet sheet)
    {
        sheets.Add(sheet);
        return sheet;
    }

    public Sheet Sheet(Form form, Paint paint, Edge top, Edge bottom, float lift, float from = -180, float to = 180, bool hangs = false) =>
        Add(new(form, paint, top, bottom, lift) { From = from, To = to, Hangs = hangs });

    /// <summary>
    /// With its upper edge at the form's top, the sheet counts as having no upper edge there, so it
    /// casts no shadow and draws no edge line at the top.
    /// </summary>
    public Sheet Cover(Form form, Paint paint, float lift = 0) => Sheet(form, paint, form.Top, form.Bottom, lift);

    /// <summary>
    /// The copy keeps the angles of the sheet and follows its lower edge. For an edge at 900 and a
    /// width of 20 it spans 899 to 920: the extra millimetre and the 3 mm of lift make it enclose
    /// the edge instead of coinciding with it.
    /// </summary>
    public void Hem(Sheet sheet, Paint paint, float width) =>
        Add(sheet with { Paint = paint, Top = sheet.Bottom + width, Bottom = sheet.Bottom + -1, Lift = sheet.Lift + 3, Hangs = false });

    public void TopHem(Sheet sheet, Paint paint, float width) =>
        Add(sheet with { Paint = paint, Top = sheet.Top + 1, Bottom = sheet.Top + -width, Lift = sheet.Lift + 3, Hangs = false });

    /// <param name="path">Triples of angle, height and lift, from the root to the tip.</param>
    public void Lock(Form form, Paint paint, float width, float thickness, params float[] path) =>
        Add(new Strand(form, paint, width, thickness, path).Grid(Cell * 1.25f, isCoarse), paint, form.IsPaired);

    /// <summary>Adds a strand of hair and its mirror image.</summary>
    public void Locks(Form form, Paint paint, float width, float thickness, params float[] path) =>
        Add(new Strand(form, paint, width, thickness, path).Grid(Cell * 1.25f, isCoarse), paint, isPaired: true);

    public void Strap(Form form, Paint paint, float width, params float[] path)
    {
        // Width is compared in millimetres before any grid is made, so a narrow strap leaves no
        // trace in a coarse mesh.
        if (isCoarse && width < 15)
            return;
        var strap = new Strand(form, paint, width, 2.5f, path) { IsTapered = false };
        Add(strap.Grid(Cell * 0.8f, isCoarse), paint, form.IsPaired, isOutlined: false);
    }

    /// <summary>Adds a button, rivet or brooch.</summary>
    public void Stud(Form form, Paint paint, float angle, float y, float lift, float radius)
    {
        if (isCoarse && radius < 15)
            return;
        var spot = form.At(angle, y);
        // A radius of 10 gives rings of radius 10 at -2, 8 at 3.5 and a tip at 5.5. The base is
        // open and starts 2 mm below the lifted spot, which keeps the opening out of sight.
        var grid = Tube(spot.Lifted(lift), spot.Normal, [(radius, -2), (radius * 0.8f, radius * 0.35f), (0, radius * 0.55f)], spot.Weight);
        Add(grid, paint, form.IsPaired, isOutlined: false);
    }

    /// <summary>Adds an ellipsoid, such as a bun or an ear.</summary>
    public void Ball(Paint paint, Vector3 centre, Vector3 radii, BoneWeight weight, Quaternion? turn = null, bool isPaired = false)
    {
        // The length of the three radii together decides: a sphere of radius 36 has 62.4 and gets
        // 8 sides, one of radius 38 has 65.8 and gets 12.
        var sides = isCoarse ? 5 : radii.Length() > 64 ? 12 : 8;
        var rows = sides / 2 + 2;
        var rotation = turn ?? Quaternion.Identity;
        // The last column repeats the position of the first, so that texture coordinates can run
        // on to the seam without jumping back.
        var grid = new GridPoint[sides + 1, rows + 1];
        for (var side = 0; side <= sides; side++)
            for (var row = 0; row <= rows; row++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                var (wide, high) = MathF.SinCos(row * MathF.PI / rows);
                var unit = new Vector3(sin * wide, high, cos * wide);
                var uv = paint.SurfaceKind == SurfaceKind.Hair ? new(side * radii.X * MathF.Tau / sides, row * 10) : GridPoint.FarFromEdges;
                // Dividing by the radii gives the true normal of a stretched sphere; the unit
                // vector alone would tilt wrongly on flat ellipsoids. No radius may be 0.
                grid[side, row] = new(centre + Vector3.Transform(unit * radii, rotation),
                    Vector3.Transform(Vector3.Normalize(unit / radii), rotation), weight, uv);
            }

        Add(grid, paint, isPaired);
    }

    /// <summary>Adds a plate with a bevelled edge: a leaf, a sole, a stain.</summary>
    /// <param name="outline">Points in x and z around the origin, clockwise from above.</param>
    public void Plate(Paint paint, Vector3 centre, float thickness, Vector2[] outline, BoneWeight weight, Quaternion? turn = null)
    {
        var rotation = turn ?? Quaternion.Identity;
        var count = outline.Length;
        var middle = outline.Aggregate(Vector2.Add) / count;
        // The rows run from the middle of the top over the bevel to the middle of the underside. A
        // thickness of 10 gives heights 10, 10, 6, 2, 0 and 0, so the centre lies at the level of
        // the underside.
        var grid = new GridPoint[count + 1, 6];
        for (var side = 0; side <= count; side++)
        {
            var along = outline[(side + 1) % count] - outline[(side + count - 1) % count];
            // Turns the direction between the two neighbouring points by 90 degrees. On the +x
            // side a clockwise outline runs towards -z, and (0, -2) becomes (1, 0, 0). The
            // opposite order would make the side normals point inwards.
            var outwards = Vector3.Normalize(new(-along.Y, 0, along.X));
            Set(0, 0, 1, Vector3.UnitY);
            Set(1, 0.88f, 1, Vector3.UnitY);
            Set(2, 1, 0.6f, outwards);
            Set(3, 1, 0.2f, outwards);
            Set(4, 0.9f, 0, -Vector3.UnitY);
            Set(5, 0, 0, -Vector3.UnitY);

            void Set(int row, float reach, float height, Vector3 normal)
            {
                var at = Vector2.Lerp(middle, outline[side % count], reach);
                grid[side, row] = new(centre + Vector3.Transform(new(at.X, height * thickness, at.Y), rotation),
                    Vector3.Transform(normal, rotation), weight, GridPoint.FarFromEdges);
            }
        }

        Add(grid, paint, isPaired: false);
    }

    /// <summary>Adds a tube with round ends through joints, each with radius and bone: a finger, a flute, a ponytail.</summary>
    public void Cord(Paint paint, bool isPaired, params (Vector3 At, float Radius, BoneWeight Weight)[] joints)
    {
        // Radii are packed into vectors so that the same spline interpolates them and the
        // positions; only X is read back. At least two joints are needed, since the steps lie
        // between them.
        Vector3[] points = [.. joints.Select(joint => joint.At)], radii = [.. joints.Select(joint => new Vector3(joint.Radius))];
        var sides = isCoarse ? 4 : joints.Max(joint => joint.Radius) > 16 ? 10 : 7;
        var steps = (joints.Length - 1) * (isCoarse ? 1 : 2);
        var caps = isCoarse ? 1 : 2;
        var grid = new GridPoint[sides + 1, steps + 1 + 2 * caps];
        var across = Vector3.Normalize(new(0.9f, 0.1f, 0.3f));
        // Rows below 0 and above the last step form the round ends. Three joints in high quality
        // give 4 steps, so 5 rings and 2 extra rows at both ends, 9 rows in all.
        for (var row = -caps; row <= steps + caps; row++)
        {
            var step = Math.Clamp(row, 0, steps);
            var t = (float)step / steps;
            var along = Vector3.Normalize(Spline.Through(points, t + 0.01f) - Spline.Through(points, t - 0.01f));
            // Carries the previous row's direction on and removes its part along the tube, so that
            // the columns do not twist at bends.
            across = Vector3.Normalize(across - along * Vector3.Dot(across, along));
            // The limit keeps the last row within the last pair: with three joints and t = 1 it
            // takes joint 1 with a fraction of 1.
            var joint = Math.Min((int)(t * (joints.Length - 1)), joints.Length - 2);
            var weight = HumanSkeleton.Mix(joints[joint].Weight, joints[joint + 1].Weight, t * (joints.Length - 1) - joint);
            // Zero between the ends, which leaves a full ring. In the caps the angle grows to 90
            // degrees, where the ring shrinks to a point one radius beyond the end.
            var (beyond, wide) = MathF.SinCos((float)(row - step) / caps * MathF.PI / 2);
            for (var side = 0; side <= sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                var normal = (across * cos + Vector3.Cross(along, across) * sin) * wide + along * beyond;
                var uv = paint.SurfaceKind == SurfaceKind.Hair ? new(side * 14, row * 10) : GridPoint.FarFromEdges;
                grid[side, row + caps] = new(Spline.Through(points, t) + normal * Spline.Through(radii, t).X, normal, weight, uv);
            }
        }

        Add(grid, paint, isPaired);
    }

    /// <summary>Adds a box with slightly rounded normals, so that its outline is closed at the corners.</summary>
    public void Box(Paint paint, Vector3 centre, Vector3 size, BoneWeight weight, Quaternion? turn = null)
    {
        var rotation = turn ?? Quaternion.Identity;
        for (var face = 0; face < 6; face++)
        {
            Vector3 normal = default, u = default, v = default;
            // Faces 0 to 2 look along the positive axes, 3 to 5 along the negative ones. u and v
            // are not flipped for the latter, because GridMesh picks the winding of a grid from
            // its normals; this is also why the faces are separate grids.
            normal[face % 3] = face < 3 ? 1 : -1;
            u[(face + 1) % 3] = 1;
            v[(face + 2) % 3] = 1;
            var grid = new GridPoint[2, 2];
            for (var i = 0; i < 4; i++)
            {
                var corner = u * (i / 2 * 2 - 1) + v * (i % 2 * 2 - 1);
                grid[i / 2, i % 2] = new(centre + Vector3.Transform((normal + corner) * size / 2, rotation),
                    Vector3.Transform(Vector3.Normalize(normal + corner * 0.3f), rotation), weight, GridPoint.FarFromEdges);
            }

            Add(grid, paint, isPaired: false);
        }
    }

    /// <summary>Adds a solid of revolution around an axis, given by pairs of radius and distance along the axis.</summary>
    public void Turned(Paint paint, Vector3 origin, Vector3 axis, BoneWeight weight, params (float Radius, float Along)[] profile) =>
        Add(Tube(origin, axis, profile, weight, sides: 14), paint, isPaired: false);

    public OutlinedMesh Build(string name)
    {
        foreach (var sheet in sheets)
        {
            // Forms are compared by reference, so layers hide and shade one another only on the
            // same Form object. Soft sheets such as hair never cover others, nor do sheets of
            // equal lift.
            var grid = sheet.Grid(Cell, sheets.FindAll(other => other.Form == sheet.Form && other.Lift > sheet.Lift && !other.IsSoft));
            Add(grid, sheet.Paint, sheet.Form.IsPaired);
            if (sheet.Hangs)
                Add(Inside(grid), sheet.Paint, sheet.Form.IsPaired, isOutlined: false);
            // A sheet without lift lies directly on the form and has no thickness to show.
            if (!isCoarse && !sheet.IsSoft && sheet.Lift > 0)
                AddRims(sheet, grid);
        }

        return new(surface.Build(name, isCoarse), outline.Build(name + " outline", isCoarse));
    }

    private void Add(GridPoint[,] grid, Paint paint, bool isPaired, bool isOutlined = true)
    {
        foreach (var isMirrored in isPaired ? [false, true] : (bool[])[false])
        {
            surface.Add(grid, paint, isMirrored);
            if (isOutlined && IsOutlined)
                outline.Add(grid, paint, isMirrored, isReversed: true);
        }
    }

    /// <summary>Bends the edges of a sheet inwards, which makes it look thick.</summary>
    private void AddRims(Sheet sheet, GridPoint[,] grid)
    {
        int columns = grid.GetLength(0), rows = grid.GetLength(1);
        // Pairs an edge vertex with its inner neighbour, whose position tells which way leads out
        // of the sheet. A grid has at least two rows and two columns, so the neighbour exists.
        Rim(columns, i => (grid[i, 0], grid[i, 1]));
        Rim(columns, i => (grid[i, rows - 1], grid[i, rows - 2]));
        if (sheet.IsClosed)
            return;
        Rim(rows, i => (grid[0, i], grid[1, i]));
        Rim(rows, i => (grid[columns - 1, i], grid[columns - 2, i]));

        void Rim(int count, Func<int, (GridPoint Edge, GridPoint Inner)> at)
        {
            var rim = new GridPoint[count, 2];
            for (var i = 0; i < count; i++)
            {
                var (edge, inner) = at(i);
                // The small share of the normal keeps the vector from being zero where edge and
                // neighbour coincide.
                var outwards = Vector3.Normalize(edge.Position - inner.Position + edge.Normal * 0.01f);
                rim[i, 0] = edge with { Normal = outwards, Uv = GridPoint.FarFromEdges, Shade = 0.7f };
                // A sheet with a lift of 6 gets a rim 10 deep, which ends 4 mm inside the form and
                // closes the gap. A hanging one needs only 4, just past its inner layer at 3. Both
                // rim vertices keep IsCovered from the edge, so hidden stretches are omitted here
                // too.
                rim[i, 1] = rim[i, 0] with { Position = edge.Position - edge.Normal * (sheet.Hangs ? 4 : sheet.Lift + 4), Shade = 0.5f };
            }

            Add(rim, sheet.Paint, sheet.Form.IsPaired, isOutlined: false);
        }
    }

    private static GridPoint[,] Inside(GridPoint[,] grid)
    {
        var inside = (GridPoint[,])grid.Clone();
        for (var column = 0; column < grid.GetLength(0); column++)
            for (var row = 0; row < grid.GetLength(1); row++)
            {
                var point = grid[column, row];
                // The negated normals make GridMesh wind the copy the other way. IsCovered is
                // reset because a layer over the outside does not hide the inside.
                inside[column, row] = point with
                {
                    Position = point.Position - point.Normal * 3,
                    Normal = -point.Normal,
                    Shade = 0.6f,
                    IsCovered = false
                };
            }

        return inside;
    }

    /// <summary>
    /// The axis must have length 1, or the cross-section and the distances are distorted, and must
    /// not be parallel to the fixed vector below. The ends stay open unless their radius is 0.
    /// </summary>
    private static GridPoint[,] Tube(Vector3 origin, Vector3 axis, (float Radius, float Along)[] profile, BoneWeight weight, int sides = 8)
    {
        var across = Vector3.Normalize(Vector3.Cross(axis, new(0.3f, 0.9f, 0.1f)));
        var grid = new GridPoint[sides + 1, profile.Length];
        for (var row = 0; row < profile.Length; row++)
        {
            var before = profile[Math.Max(row - 1, 0)];
            var after = profile[Math.Min(row + 1, profile.Length - 1)];
            for (var side = 0; side <= sides; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                var outwards = across * cos + Vector3.Cross(axis, across) * sin;
                // Perpendicular to the slope between the neighbouring rings; the first and last
                // ring use themselves as one neighbour. For the middle ring of a stud with radius
                // 10 it is 7.5 outwards and 10 along the axis. The profile has to advance along
                // the axis, because the reverse order negates the normals.
                var normal = Vector3.Normalize(outwards * (after.Along - before.Along) + axis * (before.Radius - after.Radius));
                grid[side, row] =
                    new(origin + outwards * profile[row].Radius + axis * profile[row].Along, normal, weight, GridPoint.FarFromEdges);
            }
        }

        return grid;
    }
}
