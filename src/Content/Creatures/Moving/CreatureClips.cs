namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>The clips of one body: its skeleton's movements with what happens in them.</summary>
public sealed class CreatureClips
{
    private readonly Dictionary<string, Clip> clips = new(StringComparer.Ordinal);

    public CreatureClips(Body body)
    {
        var set = MovementLibrary.Find(body.Skeleton);
        var rig = new Rig(body, set);
        foreach (var movement in set.Movements)
        {
            var clip = new Clip(movement.Name, movement.Length, movement.Loops) { IsPartial = movement.IsPartial }.Add(new PoseMotion(rig, movement));
            foreach (var (time, method, argument) in movement.Events)
                clip.Call(time, method, argument);
            clips[movement.Name] = clip;
        }
    }

    public IEnumerable<Clip> All => clips.Values;

    public bool Has(string name) => clips.ContainsKey(name);

    /// <summary>A movement that the skeleton does not know stands for its nearest relative, in the end for standing still.</summary>
    public Clip this[string name] => clips.TryGetValue(name, out var clip) ? clip : name switch
    {
        "run" or "sprint" => this["walk"],
        "heavy_attack" => this["attack"],
        "engage" => this["taunt"],
        _ when name != "idle" => this["idle"],
        _ => throw new KeyNotFoundException("A skeleton needs at least the movement \"idle\"."),
    };
}
