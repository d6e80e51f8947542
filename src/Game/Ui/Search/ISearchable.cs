namespace MorvaneWorld.Ui;

/// <summary>An entry of a list that can be searched.</summary>
public interface ISearchable
{
    /// <summary>The words by which it is found.</summary>
    IReadOnlyList<string> GetTags();

    /// <summary>What stands for it in the list.</summary>
    SceneObject GetObject();
}
