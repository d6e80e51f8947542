namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>The animation clips of a body: its skeleton's movements with their events.</summary>
public sealed class CreatureClips
{
    private readonly Dictionary<string, Clip> clips = new(StringComparer.Ordinal);

    public CreatureClips(Body body)
    {
        var set = MovementLibrary.Find(body.Skeleton);
        var rig = new Rig(body, set);
        foreach (var movement in set.Movements)
        {
            var clip = new Clip(movement.Name, movement.Length, movement.Loops) { IsPartial = movement.IsPartial }
                .Add(new PoseMotion(rig, movement));
            foreach (var (time, method, argument) in movement.Events)
                clip.Call(time, method, EventArguments.Read(method, argument));
            clips[movement.Name] = clip;
        }
    }

    public IEnumerable<Clip> All => clips.Values;

    public bool Has(string name) => clips.ContainsKey(name);

    /// <summary>If the skeleton has no movement of this name, the most similar one is used, and finally the idle movement.</summary>
    public Clip this[string name] => clips.TryGetValue(name, out var clip) ? clip : name switch
    {
        "run" or "sprint" => this["walk"],
        "heavy_attack" => this["attack"],
        "engage" => this["taunt"],
        _ when name != "idle" => this["idle"],
        _ => throw new KeyNotFoundException("A skeleton needs at least the movement \"idle\"."),
    };
}
