/*
 * Runs GenerateHeightmap on a small live scene. Open lays flat coloured pieces on a plan high
 * above the visible scene, and a camera over the plan renders them into a mask. The generator
 * receives this mask, a target for the heights and the ground texture. Pins reads the heights back
 * at every draw and turns them into instanced boxes, so the pins follow the piece that Wandering
 * moves.
 */
using System.Runtime.InteropServices;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Shows a height map as pins. Its mask is rendered from above, with a road, a wood and a house that moves.</summary>
public sealed class HeightmapPage : GalleryEntry
{
    /// <summary>
    /// Cells along each edge of the height map. The mask has four pixels for each of them, 256 in a
    /// row, and Pins draws 64 * 64 = 4096 boxes.
    /// </summary>
    private const int Side = 64;

    /// <summary>Height of the plan that the mask's camera sees, out of the viewer's sight.</summary>
    private const float PlanHeight = 500;

    public override string Name => "heightmap";

    public override string About => "Pins as high as the ground, a wood and a moving house";

    public override void Open()
    {
        // The three pieces use pure red, green and blue, so each kind has a colour channel of its
        // own in the mask.
        Piece(Shapes.Box, Color.FromHex("FF0000"), new(0, 0, 0.6f), new(14, 0.1f, 0.9f));
        Piece(Shapes.Sphere, Color.FromHex("00FF00"), new(-2.6f, 0, -2.6f), new(3.4f, 0.1f, 2.6f));
        Piece(Shapes.Box, Color.FromHex("0000FF"), Vector3.Zero, new(1.5f, 0.1f, 1.5f)).Add(new Wandering());

        var mask = new RenderTexture("Mask", Side * 4, Side * 4) { ExactSize = true };
        var above = new SceneObject("Above").Add(new Camera
        {
            IsOrthographic = true,
            OrthographicSize = 5,
            Far = 20,
            Clear = ClearMode.Color,
            Target = mask,
        });
        // The camera hangs 10 above the plan and sees 20 deep, down to y = 490. The pins near y =
        // 0 therefore stay out of the mask.
        above.Transform.Position = new(0, PlanHeight + 10, 0);
        above.Transform.EulerAngles = new(90, 0, 0);
        var heights = above.Object.Add(
            new GenerateHeightmap(mask, new RenderTexture("Heights", Side, Side, depthBits: 0) { ExactSize = true }, GroundTile.Texture)
            {
                RoadInfluence = 1,
                ForestInfluence = 0.25f,
                BuildingInfluence = 0.6f,
            });

        var pins = new SceneObject("Pins");
        pins.Add(new Pins(heights));
        var viewer = Stage.Build(distance: 6, height: 1, TimeOfDay.Day).Transform;
        viewer.Position = new(0, 4.6f, -5.2f);
        viewer.LookAt(new(0, 0.4f, 0));
    }

    private static SceneObject Piece(Mesh mesh, Color color, Vector3 place, Vector3 size)
    {
        var piece = new SceneObject("Piece");
        piece.Transform.Position = place + Vector3.UnitY * PlanHeight;
        piece.Transform.LocalScale = size;
        piece.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = new("Unlit", color), CastsShadow = false });
        return piece;
    }

    private sealed class Wandering : Component
    {
        protected override void OnUpdate()
        {
            var time = (float)Host.Current.Clock.GameTime * 0.5f;
            // Replaces the whole position, so it must repeat PlanHeight. The centre stays within x
            // 1 to 3.8 and z -3.2 to -1.2, which keeps the piece inside the camera's view of 5 to
            // each side and clear of the road and the wood.
            Transform.Position = new(2.4f + MathF.Sin(time) * 1.4f, PlanHeight, -2.2f + MathF.Cos(time));
        }
    }

    private sealed class Pins(GenerateHeightmap heights) : Renderer
    {
        private const float Width = 4;
        private const float MaxHeight = 1.6f;

        private static readonly Material Road = new("Lit", Color.FromHex("8A8478"));
        private static readonly Material Grass = new("Lit", Color.FromHex("8CA050"));
        private static readonly Material Wood = new("Lit", Color.FromHex("48703C"));
        private static readonly Material Roof = new("Lit", Color.FromHex("A85E3C"));

        /// <summary>
        /// One list for each material, in the order road, grass, wood, roof. The lists are cleared
        /// and refilled at each draw instead of being created again.
        /// </summary>
        private readonly List<Matrix4x4>[] pins = [[], [], [], []];

        /// <summary>
        /// Pins grow only upwards from the transform, so a box centred on it needs twice MaxHeight
        /// to reach their tops.
        /// </summary>
        public override Bounds Bounds => Bounds.Around(Transform.Position, new(Width, MaxHeight * 2, Width));

        protected override void Draw(DrawList list)
        {
            Array.ForEach(pins, places => places.Clear());
            for (var i = 0; i < Side * Side; i++)
            {
                // Takes the middle of the cell as a fraction of the map. For i = 65 that is column
                // 1, row 1, so both coordinates are 1.5 / 64, about 0.023.
                var at = new Vector2(i % Side + 0.5f, i / Side + 0.5f) / Side;
                var height = heights.ReadHeight(at.X, at.Y);
                // The factor 0.92 leaves a narrow gap between neighbours: a cell is 0.0625 wide,
                // its pin 0.0575.
                var pin = Matrix4x4.CreateScale(Width / Side * 0.92f, height * MaxHeight, Width / Side * 0.92f);
                // The box is raised by half its height so that its foot stays on the ground. A
                // height of 0.5 gives a pin 0.8 tall with its middle at 0.4.
                pin.Translation = new((at.X - 0.5f) * Width, height * MaxHeight / 2, (at.Y - 0.5f) * Width);
                // The height alone chooses the material, not the mask. A value on a limit belongs
                // to the higher group: 0.3 is drawn as wood.
                pins[height < 0.07f ? 0 : height < 0.3f ? 1 : height < 0.58f ? 2 : 3].Add(pin);
            }

            Draw(Road, pins[0]);
            Draw(Grass, pins[1]);
            Draw(Wood, pins[2]);
            Draw(Roof, pins[3]);

            // The span points straight into the list's storage, so the list must not grow while
            // the span is in use.
            void Draw(Material material, List<Matrix4x4> places) =>
                list.DrawInstanced(Shapes.Box, material, Transform.World, CollectionsMarshal.AsSpan(places), Bounds);
        }
    }
}
