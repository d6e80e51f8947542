namespace MorvaneWorld.Core;

/// <summary>Stores nothing: for the gallery and for scenes that must not change the player's preferences.</summary>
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
