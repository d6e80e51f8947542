namespace MorvaneWorld.Items;

/// <summary>An object that the player can hold and release, such as a bomb.</summary>
public interface IHandheld
{
    event Action? OnPicked;

    event Action? OnReleased;

    /// <summary>Raised when the object is back in its place.</summary>
    event Action? OnReused;
}

/// <summary>A bomb that is hidden with its tag, unless the player holds it.</summary>
public sealed class UITagBasedBomb : UITagBasedGameObject
{
    private bool isBeingInteractedWith;

    public void Setup(IHandheld bomb, SceneObject mesh, string uiTag)
    {
        Target = mesh;
        UITag = uiTag;
        bomb.OnPicked += Take;
        bomb.OnReleased += Release;
        bomb.OnReused += Release;
        Own(new ActionDisposable(() =>
        {
            bomb.OnPicked -= Take;
            bomb.OnReleased -= Release;
            bomb.OnReused -= Release;
        }));
    }

    public override void Refresh()
    {
        if (Target is { } mesh)
            mesh.ActiveSelf = isBeingInteractedWith || ShouldBeVisible();
    }

    private void Take()
    {
        isBeingInteractedWith = true;
        Refresh();
    }

    private void Release()
    {
        isBeingInteractedWith = false;
        Refresh();
    }
}
