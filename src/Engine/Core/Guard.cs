namespace MorvaneWorld.Engine;

/// <summary>One failing piece of the game must not end the others: what it throws is logged, and the loop goes on.</summary>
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
