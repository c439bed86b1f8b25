using System.Collections;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Players;
using Context = Tarnwick.Audio.AudioStateService.Context;
using State = Tarnwick.Audio.AudioStateService.State;

namespace Tarnwick.Audio;

/// <summary>Plays the music of the current context. Every change waits for the next beat, and pieces of one tempo share one beat clock.</summary>
public sealed class MusicPlayback : PlaybackGroup
{
    private const float IntroDelay = 1;

    /// <summary>The seconds over which a step of a sequence fades out, because a hard cut would click.</summary>
    private const double StepFade = 0.05;

    private readonly ProcessHandle _introProcess = new("MusicPlayback/IntroProcess");
    private readonly ProcessHandle _sequenceProcess = new("MusicPlayback/SequenceProcess");
    private ProcessManager _processManager = null!;
    private PlayerPlaceService _place = null!;
    private Synchronization? _synchronization;
    private int _launchFrame;
    private bool _introDone;

    [Authored(Required = true)] private MusicController main = null!;

    [Authored(Required = true)] public SyncedPlayerController Objects { get; private set; } = null!;

    /// <summary>The beat clock, brought up to date. It is null while the music is suspended.</summary>
    public Synchronization? Clock
    {
        get
        {
            // A clock that was just launched keeps its first step for the rest of that frame.
            if (_launchFrame != Time.Frame) _synchronization?.OnUpdate();
            return _synchronization;
        }
    }

    public AudioSource LastPlayingSource => main.LastPlayer.Source!;

    public void Construct(ProcessManager processManager, PlayerPlaceService place) => (_processManager, _place) = (processManager, place);

    /// <summary>Starts the very first music, without a fade.</summary>
    public void LoadingScreen()
    {
        var record = main.MusicFor(AudioState.CurrentContext);
        main.SetAndSchedule(record, HandleSync(record).EventTime);
    }

    /// <summary>Goes over to the town's music: after a second the first time, and at once from then on.</summary>
    public void DelayedIntro()
    {
        // By the end of a film the player may have entered a zone, so the first version is chosen now and not then.
        if (AudioState.CurrentContext == Context.MainLevel) ChangeMusic(0, transitionTime: 1);
        main.OnFootIndex = 0;
        if (_introDone) EnterMainLevel();
        else _processManager.Run(_introProcess, WaitForIntro(), EnterMainLevel);
    }

    /// <summary>Chooses a version of the town's music, and fades to it over so many steps of the grid.</summary>
    public void ChangeMusic(int index, double transitionTime)
    {
        if (index == main.OnFootIndex) return;
        main.OnFootIndex = index;
        // A film's music plays to its end, and the town's music then begins with this version.
        if (AudioState.CurrentContext != Context.Cutscene && !_processManager.Running(_sequenceProcess)) Play(AudioState.CurrentContext, transitionTime);
    }

    /// <summary>Brings the music back after the output was reset, which ends every sound.</summary>
    public void OnReset()
    {
        if (AudioState.CurrentContext != Context.Cutscene) Play(AudioState.CurrentContext, transitionTime: 1);
    }

    /// <summary>Stops the music and plays the steps of the sequence instead. A change of context ends it.</summary>
    public void RunSequence(AudioEventSequenceRecord sequence) => _processManager.Run(_sequenceProcess, Sequence(sequence));

    protected override void Starting() => AudioState.OnContextChange += OnContext;

    protected override void Destroying()
    {
        AudioState.OnContextChange -= OnContext;
        _processManager.Kill(_introProcess);
        _processManager.Kill(_sequenceProcess);
    }

    private void OnContext(Context context)
    {
        // The intro outlasts a cutscene or an advert, or the loading music would play for ever.
        if (context is not (Context.Cutscene or Context.Init)) _processManager.Kill(_introProcess);
        if (context == Context.HeistLevel) main.OnFootIndex = 0;
        if (context == Context.Cutscene)
        {
            _processManager.Kill(_sequenceProcess);
            Terminate();
        }
        else Play(context, transitionTime: 1);
    }

    private void Play(Context context, double transitionTime)
    {
        var record = main.MusicFor(context);
        _processManager.Kill(_sequenceProcess);
        main.Crossfade(record, HandleSync(record), transitionTime);
    }

    /// <summary>Keeps the running clock if it has the record's tempo. Otherwise the music stops and a new clock starts.</summary>
    private Synchronization HandleSync(MusicEventRecord record)
    {
        if (Clock is { } running && running.Bpm == record.QuantizationSettings.Bpm) return running;
        Terminate();
        _synchronization = new Synchronization(record.QuantizationSettings);
        _launchFrame = Time.Frame;
        Objects.OnReset();
        return _synchronization;
    }

    private void Terminate()
    {
        main.Stop();
        _synchronization = null;
    }

    private IEnumerator WaitForIntro()
    {
        // A film may have music of its own, and may begin at once.
        bool Film() => AudioState.CurrentState == State.Suspended || _processManager.Running(_sequenceProcess);
        for (var waited = 0f; waited < IntroDelay || Film(); waited += Time.Delta) yield return null;
        _introDone = true;
    }

    private void EnterMainLevel()
    {
        if (_place.Destination is PlayerPlace.Street or PlayerPlace.Gacha) AudioState.SetContext(Context.MainLevel);
    }

    private IEnumerator Sequence(AudioEventSequenceRecord sequence)
    {
        Terminate();
        var end = 0.0;
        foreach (var step in sequence.SequenceElements)
        {
            var before = _synchronization;
            var clock = HandleSync(step.EventRecord);
            // On the same clock a step follows the last one exactly, even if this frame came late.
            var start = clock == before ? end : clock.EventTime;
            end = start + step.Duration;
            Cut(step.EventRecord, start);
            var wait = new DspSchedule(start, step.FollowActionLookAhead);
            while (!wait.Ended) yield return null;
            if (step.FollowAction != FollowAction.ReturnMain) continue;
            ReturnToMain(end);
            yield break;
        }
    }

    private void Cut(MusicEventRecord record, double time)
    {
        main.FadeOut(new DspSchedule(time, StepFade));
        main.SetAndSchedule(record, time);
    }

    private void ReturnToMain(double time)
    {
        if (AudioState.CurrentState is State.Suspended or State.Loading) AudioState.SetContext(Context.MainLevel);
        else Cut(main.MusicFor(AudioState.CurrentContext), time);
    }
}
