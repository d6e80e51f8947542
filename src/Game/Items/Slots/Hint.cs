namespace MorvaneWorld.Items;

/// <summary>A line of text about where to find an item.</summary>
public sealed class Hint : Component, IPooled<string>
{
    private IPool? pool;

    public required Label HintText { get; init; }

    public void OnSpawned(string values, IPool pool)
    {
        HintText.Text = values;
        this.pool = pool;
    }

    public void OnDespawned() => pool = null;

    public void Despawn()
    {
        HintText.Text = "";
        pool?.Despawn(this);
    }
}
