namespace MorvaneWorld.Core;

/// <summary>Shares of the progress bar: the project's modules, the game scene, and the game's modules.</summary>
public static class LoadingJobs
{
    public const int LOADING_SCENE_START_JOB_NUMBER = 30;
    public const int PROJECT_LOADING_JOBS_COUNT = 70;
    public const int MAX_LOADING_JOBS_COUNT = 200;

    /// <summary>Interpolates between two job numbers; <paramref name="done"/> is from 0 to 1.</summary>
    public static int Between(int first, int end, double done) => (int)(done * (end - first) + first);
}
