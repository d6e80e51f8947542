namespace MorvaneWorld.World;

/// <summary>
/// Converts the image of its camera into a distance field: black at bright pixels, brighter with the distance in pixels, and white from 2 ×
/// 2^<paramref name="distancePower"/> pixels.
/// </summary>
public sealed class GenerateDistanceField(int distancePower = 2) : Component
{
    private readonly List<PostPass> passes = [];

    protected override void OnEnabled()
    {
        passes.Add(new MaterialPass(new Material("DistanceFieldSeed")));
        for (var power = distancePower; power >= 0; power--)
        {
            var material = new Material("DistanceFieldStep");
            material.SetFloat("_step", 1 << power);
            material.SetFloat("_maxstep", 2 << distancePower);
            passes.Add(new MaterialPass(material));
        }

        Object.Require<Camera>().PostPasses.AddRange(passes);
    }

    protected override void OnDisabled()
    {
        Object.GetComponent<Camera>()?.PostPasses.RemoveAll(passes.Contains);
        passes.Clear();
    }
}
