namespace MorvaneWorld.Engine;

/// <summary>Binds one feature into a scope. Its constructor takes the feature's settings.</summary>
public abstract class Installer
{
    public abstract void Install(Container container);
}
