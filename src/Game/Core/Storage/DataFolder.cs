namespace MorvaneWorld.Core;

/// <summary>Where this game keeps everything that it writes. Two games with two folders know nothing of each other.</summary>
public sealed record DataFolder(string Path)
{
    public string File(string name) => System.IO.Path.Combine(Path, name);
}
