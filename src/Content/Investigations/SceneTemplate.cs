/*
 * Turns a SceneScript into a template that builds the object tree of an investigation. Prepare
 * checks the views and shapes the pieces once, and the delegate it returns runs Build for each
 * copy of the scene. Build works under an inactive root: it copies the graph, adds the pieces, and
 * only then the points, because a point needs the model with its clue's name. Points and timelines
 * take their nodes from that same copied graph, which the config also receives. Two small
 * components finish the work on activation, when poses and bounds can be measured.
 */
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Enviro;
using MorvaneWorld.Investigations;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Investigations;

/// <summary>Builds the template of an investigation: objects, points, timelines, cameras and the ground.</summary>
internal static class SceneTemplate
{
    /// <summary>The additional clickable area around an object, in metres.</summary>
    private const float ClickMargin = 0.12f;

    /// <summary>
    /// The downward rotation of a camera as a fraction of its field of view. It moves the target above the dialogue panel.
    /// </summary>
    private const float LookingDown = 0.13f;

    /// <summary>The light is low, so the shadow of a person is long.</summary>
    private const float MaxShadowLength = 8;

    /// <summary>
    /// One shared material for the clues. AddPoint appends it as an extra pass, so the object keeps
    /// its own look.
    /// </summary>
    private static readonly Material ClueOutline = new("ClueOutline") { RenderQueue = DrawOrder.OutlineQueue };
    /// <summary>
    /// Fully transparent and without depth, so a renderer that uses it neither shows nor hides what
    /// is behind it.
    /// </summary>
    private static readonly Material Invisible = new("Unlit", Color.Clear) { Blending = Blending.Alpha, DepthWrite = false };

    /// <summary>Slow. Can be called on any thread.</summary>
    public static Template Prepare(SceneScript scene)
    {
        // Checked here, so a script with no view or too many fails during preparation and not when
        // the scene is first built.
        if (scene.Views.Count is 0 or > MixingCamera.MaxCameras)
            throw new InvalidOperationException($"{scene.Name} needs one to eight views.");
        // ToList runs the slow shaping now, on the calling thread. A lazy query would run it again
        // inside each Build.
        var shaped = scene.Pieces.Select(piece => (piece, piece.Shape())).ToList();
        return () => Build(scene, shaped);
    }

    private static SceneObject Build(SceneScript scene, List<(Piece Piece, Template Template)> shaped)
    {
        // Inactive while it is filled, so that OnEnabled of the components below does not run on a
        // half-built scene.
        var root = new SceneObject(scene.Name) { ActiveSelf = false };
        var set = new SceneObject("Set", root);
        // Nodes must be looked up in this copy and not in scene.Graph; otherwise the points would
        // be connected to nodes that the config's graph does not run.
        var graph = scene.Graph.Copy();
        var models = shaped.ConvertAll(each => (each.Piece, Model: AddPiece(set, each.Piece, each.Template)));
        // The clue's name finds both the node and the piece. ToList matters because AddPoint
        // creates objects, which a lazy query would create again with each enumeration.
        var points = scene.Clues.Select(clue => AddPoint(set, clue, Scenes.PointOf(graph, clue.Name), FindPiece(clue.Name))).ToList();
        AddGround(root);
        root.Add(new InvestigationConfig
        {
            MixingCamera = AddViews(root, scene),
            InvestigationCanvasPrefab = InvestigationCanvas.Build,
            InvestigationGraph = graph,
            InvestigationPoints = points,
            AnimationsEvents = [.. graph.Nodes.OfType<FireTimelineAnimationNode>().Select(AddAnimation)],
            Set = set.Transform,
            SetCenter = PlaceLook.Pool,
            ShadowTargetTransform = set.Transform,
            ShadowProjectorSize = MaxShadowLength,
            DisableTutorial = scene.Views.Count == 1,
        });
        return root;

        // Find returns a default tuple if nothing matches. Its Model is null, which leads to the
        // exception. With duplicate names the first piece wins.
        SceneObject FindPiece(string name) =>
            models.Find(each => each.Piece.Name == name).Model ?? throw new InvalidOperationException($"{scene.Name} has no piece \"{name}\".");

        // Runs once per animation node, so two nodes that play the same animation get an owner and
        // a director each.
        InvestigationAnimationEvent AddAnimation(FireTimelineAnimationNode node)
        {
            var animation = scene.Animations.FirstOrDefault(written => written.Name == node.Name)
                ?? throw new InvalidOperationException($"{scene.Name} has no animation \"{node.Name}\".");
            var owner = new SceneObject(node.Name, root);
            return owner.Add(new InvestigationAnimationEvent { ConnectedNode = node, Playable = animation.AddDirector(owner, FindPiece) });
        }
    }

    private static SceneObject AddPiece(SceneObject set, Piece piece, Template template)
    {
        var model = template.Copy(set.Transform);
        // A hidden piece stays inactive even when the root is activated. Its pose is applied when
        // something activates the piece itself.
        model.ActiveSelf = !piece.IsHidden;
        model.Add(new PoseOnActivation(piece));
        if (piece.IsOnlyShadow)
        {
            LeaveOnlyShadow(model);
            set.Add(new CustomShadowProjectorTarget(model.Transform));
        }

        // Only a mesh on the model itself counts, not one on a child. The piece must be taller
        // than 0.1 and stand lower than 0.2: a flat sheet or something on a table gets no ground
        // shadow.
        if (model.GetComponent<MeshRenderer>() is { Mesh.Bounds: { Size.Y: > 0.1f } bounds } && piece.Position.Y < 0.2f)
        {
            // The patch is 1.7 times the footprint, so a mesh of 1 by 0.5 gets 1.7 by 0.85. It is
            // added after LeaveOnlyShadow, which would otherwise make it invisible too.
            var shadow =
                AddPatch("Shadow", model, Patch(Palette.Night.WithAlpha(0.6f), streaks: 0), new(bounds.Size.X * 1.7f, bounds.Size.Z * 1.7f));
            // The shadow is horizontal, regardless of the object's rotation.
            shadow.Transform.SetPose(model.Transform.ToWorld(bounds.Center) with { Y = 0.004f },
                Rotation.Euler(90, Angles.Yaw(model.Transform.Rotation), 0));
        }

        return model;
    }

    private static void LeaveOnlyShadow(SceneObject model)
    {
        foreach (var renderer in model.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            renderer.SharedMaterial = Invisible;
            // Without passes, AddPoint also leaves these renderers out of the outline.
            renderer.Passes = [];
        }
    }

    private static InvestigationPoint AddPoint(SceneObject set, Clue clue, InvestPointNode node, SceneObject model)
    {
        // The filter drops renderers without passes, because the next step reads Passes[0].
        var outlined = model.GetComponentsInChildren<Renderer>(includeInactive: true).FindAll(renderer => renderer.Passes.Length > 0);
        outlined.ForEach(renderer => renderer.Passes = [.. renderer.Passes, new(renderer.Passes[0].Mesh, ClueOutline)]);

        var point = new SceneObject(clue.Name, set) { Tag = InvestigationPoint.INVESTIGATION_POINT_TAG };
        var sparks = point.Add(new ParticleSystem(new()
        {
            Material = new("Starburst") { Blending = Blending.Alpha, DoubleSided = true },
            Rate = 4,
            Shape = EmitterShape.Box,
            Area = new(0.45f, 0.1f, 0.45f),
            Life = (1.2f, 2),
            Speed = (0.14f, 0.3f),
            Size = (0.1f, 0.2f),
            Spin = 40,
            Color = new((0, Color.White.WithAlpha(0)), (0.25f, Color.White), (1, Color.White.WithAlpha(0))),
        }));
        // The inner Add runs first, so the collider exists before the fitter that resizes it.
        point.Add(new ColliderFitter(model, outlined, point.Add(new BoxCollider())));
        return point.Add(new InvestigationPoint
        {
            ConnectedNode = node,
            IsRequired = clue.IsNeeded,
            PointSensesRenderers = outlined,
            ParticleEffects = [sparks],
            NormalColors = (Palette.Frost, Palette.Frost.Lighter(0.25f)),
            RequiredColors = (Palette.Gold, Palette.Gold.Lighter(0.3f)),
        });
    }

    private static MixingCamera AddViews(SceneObject root, SceneScript scene)
    {
        var mixer = new SceneObject("Views", root).Add(new MixingCamera { Priority = 20 });
        foreach (var (from, at, lens) in scene.Views)
        {
            var view = new SceneObject("View", mixer.Object);
            // The pitch is multiplied on the right, so it turns the camera around its own axis
            // after it looks at the target. A lens of 40 gives 40 * 0.13 = 5.2 degrees.
            view.Transform.SetPose(from, Rotation.Look(at - from) * Rotation.Euler(lens * LookingDown, 0, 0));
            view.Add(new VirtualCamera { FieldOfView = lens });
            view.Add(new InvestigateCameraController());
        }

        return mixer;
    }

    /// <summary>The ground below the clues: darker in rain, grey in snow.</summary>
    private static void AddGround(SceneObject root)
    {
        var ground = AddPatch("Ground", root, Patch(Palette.Edge.Darker(0.6f).WithAlpha(0.4f)), new(4.5f));
        // Two millimetres above the floor and below the piece shadows at 0.004, so the patches do
        // not share a plane.
        ground.Transform.SetPose(PlaceLook.Pool with { Y = 0.002f }, Rotation.Euler(90, 0, 0));
        var mud = Patch(Palette.Coal.WithAlpha(0.55f));
        ground.Object.Add(new InvestigationGroundDummy(ground, new Dictionary<SelWeather, Material>
        {
            [SelWeather.RainLight] = mud,
            [SelWeather.RainHeavy] = mud,
            [SelWeather.Thunderstorm] = mud,
            [SelWeather.Snow] = Patch(Palette.Steel.WithAlpha(0.3f)),
        }));
    }

    private static MeshRenderer AddPatch(string name, SceneObject parent, Material material, Vector2 size)
    {
        var patch = new SceneObject(name, parent).Add(new MeshRenderer { Mesh = Shapes.Quad, SharedMaterial = material, CastsShadow = false });
        patch.Transform.LocalScale = new(size, 1);
        return patch;
    }

    private static Material Patch(Color color, float streaks = 0.8f)
    {
        // The default streaks are for the ground; piece shadows pass 0 to stay smooth.
        var material = new Material("Particle", color) { Blending = Blending.Alpha, RenderQueue = 2901 };
        material.SetFloat("_Streaks", streaks);
        return material;
    }

    /// <summary>Poses an object when it becomes active, because animators cannot be posed earlier.</summary>
    private sealed class PoseOnActivation(Piece piece) : Component
    {
        protected override void OnEnabled() => piece.Pose(Object);
    }

    /// <summary>Adjusts the collider each time the point is shown, because an animation may have moved the object.</summary>
    private sealed class ColliderFitter(SceneObject model, List<Renderer> renderers, BoxCollider collider) : Component
    {
        protected override void OnEnabled()
        {
            // Skinned meshes are measured in their current pose, while other renderers supply
            // their bounds directly.
            var bounds = renderers.Aggregate(
                Bounds.Empty, (all, renderer) => all.Join(renderer is SkinnedMeshRenderer skin ? skin.MeasurePose() : renderer.Bounds));
            // An inactive model places the point at its own position instead of the centre of the
            // bounds. The identity rotation keeps the box aligned with the world axes, as the
            // bounds are.
            Transform.SetPose(model.ActiveSelf ? bounds.Center : model.Transform.Position, Quaternion.Identity);
            collider.Size = bounds.Grow(ClickMargin).Size;
        }
    }
}
