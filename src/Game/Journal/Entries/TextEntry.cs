/*
 * Shows the pooled string in a label; OnDespawned does nothing because the next spawn overwrites
 * the text.
 */
namespace MorvaneWorld.Journal;

/// <summary>A paragraph on a page.</summary>
public sealed class TextEntry : Component, IPooled<string>
{
    public required Label TextField { get; init; }

    public void OnSpawned(string values, IPool pool) => TextField.Text = values;

    public void OnDespawned()
    {
    }
}
