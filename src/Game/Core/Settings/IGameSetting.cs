namespace MorvaneWorld.Core;

public interface IGameSetting
{
    /// <summary>The key of the stored value.</summary>
    string Key { get; }
}
