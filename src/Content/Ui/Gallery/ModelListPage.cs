/*
 * Renders a turning creature into a texture and shows that texture as one entry of a scrolling
 * list. Build only creates the interface around the picture, and Opened adds the creature and the
 * camera that draws into it. The texture is the sole link between the two.
 */
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Icons;

namespace MorvaneWorld.Content.Ui;

public sealed class ModelListPage : InterfacePage
{
    /// <summary>
    /// Written by the camera and read by the image in the list, whose height of 600 matches it.
    /// </summary>
    private readonly RenderTexture picture = new("Model", 900, 600);

    public override string Name => "model-in-list";

    public override string About => "A model that turns inside a scrolling list, with a name over it";

    protected override Part Build()
    {
        var model = Elements.Element<RawImage>("Model").Height(600);
        model.Texture = picture;
        model.CornerRadius = 20;
        var list = Scroll(20,
            ListRow(IconBook.Get("kilnback"), "Kilnback", "Brickworks, after dark"),
            Well(model),
            Text("Warm to the touch, and slow to anger. It carries its fire on its back and sleeps where bricks were burnt.")).Grow();
        foreach (var name in (string[])["gravegnaw", "bellwretch", "ditch_hound", "thornback_sow", "loomspinner", "rain_widow", "mossjaw",
            "bridge_lout"])
            list.Content!.Object.Require<Column>().Holds(ListRow(IconBook.Get(name), name.Replace('_', ' '), "Seen nearby"));
        return Panel(Name("Bestiary"), Divider(), list).Stretch(new Edges(30));
    }

    protected override void Opened()
    {
        const string name = "kilnback";
        var size = CreatureLibrary.Mesh(name).Bounds.Size;
        // The larger of height and depth sets the camera's distance, so that big creatures are
        // filmed from farther away.
        var reach = MathF.Max(size.Y, size.Z);
        var creature = CreatureTemplate.Build(name);
        // Far away from other objects.
        creature.Transform.Position = new(0, 1000, 0);
        creature.Add(new Turning());
        var camera = new SceneObject("Camera")
            .Add(new Camera { Target = picture, FieldOfView = 34, Clear = ClearMode.Color, ClearColor = Color.FromHex("2A2C36") });
        // Shares the height of 1000 with the creature and the point looked at, so all three must
        // move together. For a creature 2 high and 3 deep, the camera is 2.25 above its origin and
        // 6.3 away, and looks at a height of 0.9.
        camera.Transform.Position = new(0, 1000 + reach * 0.75f, -reach * 2.1f);
        camera.Transform.LookAt(new(0, 1000 + size.Y * 0.45f, 0));
        camera.Focus = creature.Transform.Position;
    }

    private sealed class Turning : Component
    {
        /// <summary>
        /// Scaled by the frame time, so the speed does not depend on the frame rate.
        /// </summary>
        protected override void OnUpdate() => Transform.Rotate(new Vector3(0, 40 * Host.Current.Clock.FrameTime, 0));
    }
}
