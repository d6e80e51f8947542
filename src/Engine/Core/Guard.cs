namespace MorvaneWorld.Engine;

/// <summary>Runs a callback and logs what it throws, so that one failing component does not stop the game loop.</summary>
public static class Guard
{
    public static bool Run(Action action, string where)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, where);
            return false;
        }
    }
}
