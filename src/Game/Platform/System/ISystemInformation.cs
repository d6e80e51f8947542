namespace MorvaneWorld.Platform;

public enum OperatingSystem
{
    iOS = 0,
    Android = 1,
}

/// <summary>Which of the two families of devices the game acts as; messages and shop offers depend on it.</summary>
public interface ISystemInformation
{
    OperatingSystem System { get; }
}
