/*
 * Models each bomb by adding coloured solids to the mesh builder that it is given. Turn, Ball and
 * Block set the builder's colour before they add a shape, so the order of parts does not affect
 * colours. Around repeats a part about the vertical axis through the builder's transform. Profiles
 * are pairs of radius and height, listed from bottom to top.
 */
namespace MorvaneWorld.Content.Combat;

/// <summary>The models of the five bombs, each with a distinct shape. Modelled with a radius of about 1, and scaled down.</summary>
internal static class BombModels
{
    private const string Brass = "C89A48";
    private const string Cord = "C7A878";

    /// <summary>A clay pot, overflowing with tar and closed with a rag.</summary>
    public static void TarPot(MeshBuilder mesh)
    {
        // A radius of 0 closes the shape on its axis. The repeated point marks the corner between
        // flat base and wall, so move both together.
        Turn(mesh, "B86A40", (0, -0.9f), (0.5f, -0.9f), (0.5f, -0.9f), (0.92f, -0.4f), (1, 0.05f), (0.85f, 0.45f));
        Turn(mesh, "2A2226", (0.9f, 0.35f), (0.82f, 0.55f), (0.45f, 0.78f), (0.42f, 0.92f), (0.58f, 1.05f), (0, 1.08f));
        // The drips hang at heights 0.3, 0.16 and 0.02 in turn. With seven of them, the last and
        // the first are neighbours of equal height.
        Around(mesh, 7, i => Ball(mesh, "2A2226", new(0, 0.3f - i % 3 * 0.14f, 0.9f), 0.16f));
        Turn(mesh, "E8DCC0", (0.3f, 1.05f), (0.16f, 1.25f), (0.26f, 1.45f), (0, 1.55f));
    }

    /// <summary>A silver censer with a pointed lid.</summary>
    public static void SaintsSneeze(MeshBuilder mesh)
    {
        Turn(mesh, "DCE4EE", (0, -1.1f), (0.45f, -1.1f), (0.2f, -0.85f), (0.7f, -0.6f), (0.9f, -0.1f),
            (0.85f, 0.3f), (0.5f, 0.75f), (0.15f, 1.05f), (0, 1.4f));
        Turn(mesh, Brass, (0.85f, -0.2f), (1, -0.1f), (0.85f, 0.02f));
        Around(mesh, 8, _ => Ball(mesh, "38486C", new(0, 0.4f, 0.7f), 0.13f));
        Ball(mesh, Brass, new(0, 1.35f, 0), 0.17f);
    }

    /// <summary>A tin can, hooped and full of nails.</summary>
    public static void TinkersGoodbye(MeshBuilder mesh)
    {
        Turn(mesh, "8792A2", (0, -0.9f), (0.75f, -0.9f), (0.75f, -0.9f), (0.75f, 0.9f), (0.75f, 0.9f), (0, 0.9f));
        // Each hoop is an open band. Its edges have radius 0.74, just inside the can's wall at
        // 0.75, so no gap shows.
        foreach (var height in (float[])[-0.75f, 0.75f])
            Turn(mesh, "B8663A", (0.74f, height - 0.14f), (0.86f, height), (0.74f, height + 0.14f));
        // Nails sit in three rows at -0.34, 0 and 0.34. Each reaches from 0.67 to 1.17 outwards,
        // so its inner end is hidden in the can.
        Around(mesh, 9, i => Block(mesh, "D5DAE2", new(0, (i % 3 - 1) * 0.34f, 0.92f), new(0.1f, 0.1f, 0.5f)));
        Turn(mesh, Cord, (0.09f, 0.9f), (0.08f, 1.45f), (0, 1.47f));
    }

    /// <summary>A flat weight with a knob.</summary>
    public static void Doorstopper(MeshBuilder mesh)
    {
        Turn(mesh, "565C6C", (0, -0.8f), (1.05f, -0.8f), (1.05f, -0.8f), (0.8f, 0.5f), (0.8f, 0.5f), (0, 0.55f));
        Turn(mesh, Brass, (0.95f, -0.42f), (1.04f, -0.3f), (0.9f, -0.15f));
        Turn(mesh, Brass, (0.3f, 0.5f), (0.2f, 0.8f), (0.45f, 1.05f), (0.3f, 1.3f), (0, 1.35f));
    }

    /// <summary>A violet ball inside a cage.</summary>
    public static void NothingInParticular(MeshBuilder mesh)
    {
        Ball(mesh, "8A5CD0", Vector3.Zero, 0.82f);
        // The bars end at heights -0.75 and 0.75, where the two caps are widest. Their outer side
        // at 0.94 stays within the caps' radius of 0.96.
        Around(mesh, 5, _ => Block(mesh, "2C2A38", new(0, 0, 0.86f), new(0.16f, 1.5f, 0.16f)));
        Turn(mesh, "2C2A38", (0, -1.3f), (0.96f, -0.75f), (0.96f, -0.75f), (0.9f, -0.62f));
        Turn(mesh, "2C2A38", (0.9f, 0.62f), (0.96f, 0.75f), (0.96f, 0.75f), (0, 1.3f));
    }

    private static void Turn(MeshBuilder mesh, string color, params (float Radius, float Height)[] profile)
    {
        mesh.Color = Color.FromHex(color);
        mesh.Lathe([.. profile.Select(point => new Vector2(point.Radius, point.Height))]);
    }

    private static void Ball(MeshBuilder mesh, string color, Vector3 centre, float radius)
    {
        mesh.Color = Color.FromHex(color);
        mesh.Sphere(centre, radius, sides: 14);
    }

    private static void Block(MeshBuilder mesh, string color, Vector3 centre, Vector3 size)
    {
        mesh.Color = Color.FromHex(color);
        mesh.Box(centre, size);
    }

    /// <summary>
    /// The part is described once, at the front, and the index lets it vary. With a count of 8, the
    /// copies stand 45 degrees apart.
    /// </summary>
    private static void Around(MeshBuilder mesh, int count, Action<int> add)
    {
        for (var i = 0; i < count; i++)
        {
            mesh.Transform = Matrix4x4.CreateRotationY(MathF.Tau * i / count);
            add(i);
        }

        // Without this, later shapes would keep the last rotation. It does not restore an earlier
        // transform, so calls cannot be nested.
        mesh.Transform = Matrix4x4.Identity;
    }
}
