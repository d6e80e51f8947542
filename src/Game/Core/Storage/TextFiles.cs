/*
 * Saves an object as its ToString text and loads a file as one string, so Load returns that text
 * and not the saved object.
 */
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Core;

public interface ISaver
{
    void Save(object objectToSave, string path);
}

public interface ILoader
{
    object Load(string path);
}

/// <summary>Writes an object as text.</summary>
public sealed class TextFileSaver : ISaver
{
    public void Save(object objectToSave, string path) => SafeFile.Write(path, objectToSave.ToString() ?? "");
}

public sealed class TextFileLoader : ILoader
{
    public object Load(string path) => File.ReadAllText(path);
}
