namespace MorvaneWorld.Ui;

/// <summary>An entry of a list that can be searched.</summary>
public interface ISearchable
{
    /// <summary>The words to search in.</summary>
    IReadOnlyList<string> GetTags();

    /// <summary>The object of the entry in the list.</summary>
    SceneObject GetObject();
}
