using System.Reflection;

namespace MorvaneWorld.Content.Story;

/// <summary>A dialogue, investigation, comic or journal page that is defined in C#, including its texts.</summary>
public interface IStoryScene
{
    string Name { get; }

    IEnumerable<(string Term, Wording Text)> Terms { get; }

    void AddTo(AssetTable table);
}

/// <summary>Finds all static properties in this project that contain a scene or a list of scenes.</summary>
public static class StoryScenes
{
    private static readonly Lazy<IReadOnlyList<IStoryScene>> Found = new(() =>
    [
        .. typeof(StoryScenes).Assembly.GetTypes().Where(type => type != typeof(StoryScenes) && !type.ContainsGenericParameters)
            .SelectMany(type => type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(ScenesOf).Distinct().OrderBy(scene => scene.Name, StringComparer.Ordinal),
    ]);

    public static IReadOnlyList<IStoryScene> All => Found.Value;

    private static IEnumerable<IStoryScene> ScenesOf(PropertyInfo property) =>
        property.PropertyType.IsAssignableTo(typeof(IStoryScene)) ? [(IStoryScene)property.GetValue(null)!]
        : property.PropertyType.IsAssignableTo(typeof(IEnumerable<IStoryScene>)) ? (IEnumerable<IStoryScene>)property.GetValue(null)!
        : [];
}
