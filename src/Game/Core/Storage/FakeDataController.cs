namespace MorvaneWorld.Core;

/// <summary>Keeps nothing: for the gallery and for scenes that must not touch the player's device.</summary>
public sealed class FakeDataController : PersistentDataControllerBase
{
    public override bool HasKey(string key) => false;

    public override float GetFloat(string key) => 0;

    public override int GetInt(string key) => 0;

    public override string GetString(string key) => "";

    public override void ClearKey(string key)
    {
    }

    public override void ClearAllData()
    {
    }

    protected override void Write(string key, string text)
    {
    }

    protected override void Write(string key, int number)
    {
    }

    protected override void Write(string key, float fraction)
    {
    }

    protected override void WriteToDisk()
    {
    }
}
