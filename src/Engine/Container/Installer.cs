namespace MorvaneWorld.Engine;

/// <summary>Adds the bindings of one feature to a scope. Its constructor takes the feature's settings.</summary>
public abstract class Installer
{
    public abstract void Install(Container container);
}
