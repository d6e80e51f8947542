namespace MorvaneWorld.Startup;

/// <summary>A button that copies the player's support id.</summary>
public sealed class CopySupportId : Component
{
    private string id = "";

    public void SetID(string newId) => id = newId;

    protected override void OnCreated() => Object.Require<Button>().OnClick(Copy);

    private void Copy()
    {
        if (id.Length > 0)
            Host.Current.Input.Clipboard.Text = id;
    }
}
