using System.Numerics;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.World;

/// <summary>The trees of one tile; plainer ones while it is far from the player's camera.</summary>
public sealed class TreeRenderer(Mesh near, Mesh distant, Transform eye) : InstancedRenderer
{
    private const float NearDistance = 420;

    protected override void Draw(DrawList list)
    {
        Mesh = Vector3.Distance(eye.Position, Bounds.Center) < NearDistance ? near : distant;
        base.Draw(list);
    }
}
