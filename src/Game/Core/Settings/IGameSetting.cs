namespace MorvaneWorld.Core;

public interface IGameSetting
{
    /// <summary>Under which the value is kept on the device.</summary>
    string Key { get; }
}
