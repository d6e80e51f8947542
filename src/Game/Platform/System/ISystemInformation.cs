namespace MorvaneWorld.Platform;

public enum OperatingSystem
{
    iOS = 0,
    Android = 1,
}

/// <summary>The device family that the game reports. Messages and shop offers depend on it.</summary>
public interface ISystemInformation
{
    OperatingSystem System { get; }
}
