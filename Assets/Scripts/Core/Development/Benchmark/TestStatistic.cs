/*
 * Collects loading time, frame rate and memory, and writes them as lines of text. Scene events do
 * the timing: the first start is measured from the unloading of the intro to the loading of the
 * next main level, a heist from WriteLoadingTimeStart to its scene. Both switch the frame counter
 * on at the end, and saving a line takes the sample and switches it off. The driver therefore
 * calls a save method after the scene has loaded and run for a while.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using static System.FormattableString;

namespace Tarnwick.E2E.Statistic;

/// <summary>Times the first start and the heists for a driver from outside, and writes the reports into the data folder.</summary>
public sealed class TestStatistic : Component
{
    private const string Report = "performance";
    private const string MainLevel = "Level_Main_Garage";

    private readonly FrameCounter _frames = new();
    private AssetContentRecord _content = null!;
    /// <summary>
    /// Holds two things in turn: the moment when loading began, then, once the heist's scene is
    /// there, the seconds it took. Begun at 12.5 and loaded at 20, it ends as 7.5.
    /// </summary>
    private float _loadingTime;
    /// <summary>
    /// Used in the same way for the first start, with the unloading of the intro as the beginning.
    /// </summary>
    private float _firstLoadingTime;
    /// <summary>
    /// True from the loading of the intro until another main level has loaded, so the first start
    /// is timed once for each visit to the intro.
    /// </summary>
    private bool _firstLaunch;

    /// <summary>In megabytes: all that the program holds, pictures and meshes too.</summary>
    internal static float Memory => Environment.WorkingSet / 1048576f;

    private static float Now => (float)Time.RealNow;

    public void Construct(AssetManager assetManager) => _content = assetManager.Content;

    public void EnableFps() => _frames.Counting = true;

    public void WriteLoadingTimeStart() => _loadingTime = Now;

    /// <summary>Begins the report anew.</summary>
    public void SaveMainStatistic() => File.WriteAllText(PathOf(Report), TakeLine(MainLevel, _firstLoadingTime));

    public void SaveHeistStatistic(string levelName) => SaveCustomStatistic(Report, TakeLine(levelName, _loadingTime));

    /// <summary>
    /// Adds to the file and creates it if need be, so lines of earlier runs stay.
    /// </summary>
    public void SaveCustomStatistic(string fileName, string statisticLine) => File.AppendAllText(PathOf(fileName), statisticLine);

    protected override void Enabling()
    {
        Scenes.OnLoaded += OnSceneLoaded;
        Scenes.OnUnloaded += OnSceneUnloaded;
    }

    protected override void Disabling()
    {
        Scenes.OnLoaded -= OnSceneLoaded;
        Scenes.OnUnloaded -= OnSceneUnloaded;
    }

    protected override void Updating() => _frames.Step();

    /// <summary>
    /// Only the last part of the name is used, so a name with folders in it still ends up directly
    /// in the data folder.
    /// </summary>
    private static string PathOf(string fileName) => Path.Combine(App.DataFolder, $"{Path.GetFileName(fileName)}.txt");

    private static bool Plays(LevelRecord level, Scene scene) => level.SceneAssetReference.Name == scene.Name;

    /// <summary>The first chapter's level, where a new player starts.</summary>
    private bool IsIntro(Scene scene) => _content.MainLevels is [var first, ..] && Plays(first, scene);

    private string TakeLine(string level, float loadingTime)
    {
        // The caller's value was passed in already, so clearing the field doesn't change this
        // line. It keeps the time from showing up in the next one.
        _loadingTime = 0;
        return Invariant($"level:{level};avg_fps:{_frames.TakeSample()};loading_time:{loadingTime};memory_usage:{Memory} MB;\n");
    }

    private void OnSceneLoaded(Scene scene)
    {
        // The intro is a main level itself, so it has to be tested before the branch for main
        // levels.
        if (IsIntro(scene))
        {
            _firstLaunch = true;
        }
        else if (_firstLaunch && _content.MainLevels.Any(level => Plays(level, scene)))
        {
            _firstLaunch = false;
            _firstLoadingTime = Now - _firstLoadingTime;
            EnableFps();
        }
        else if (_content.HeistLevels.Any(level => Plays(level, scene)))
        {
            // Turns the start into a duration, so WriteLoadingTimeStart must have been called
            // before this load.
            _loadingTime = Now - _loadingTime;
            EnableFps();
        }
    }

    private void OnSceneUnloaded(Scene scene)
    {
        if (_firstLaunch && IsIntro(scene)) _firstLoadingTime = Now;
    }
}
