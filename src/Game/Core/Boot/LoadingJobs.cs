namespace MorvaneWorld.Core;

/// <summary>Shares of the loading bar: the project's modules, the game's scene, the game's modules.</summary>
public static class LoadingJobs
{
    public const int LOADING_SCENE_START_JOB_NUMBER = 30;
    public const int PROJECT_LOADING_JOBS_COUNT = 70;
    public const int MAX_LOADING_JOBS_COUNT = 200;

    /// <summary>Number of the job that lies this far between two others; <paramref name="done"/> goes from 0 to 1.</summary>
    public static int Between(int first, int end, double done) => (int)(done * (end - first) + first);
}
