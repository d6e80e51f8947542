namespace MorvaneWorld.Core;

/// <summary>The folder for everything that the game writes. Games with different folders are independent.</summary>
public sealed record DataFolder(string Path)
{
    public string File(string name) => System.IO.Path.Combine(Path, name);
}
