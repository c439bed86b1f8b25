/*
 * Stages the celebration that Chapter runs alongside the server's completion call when the reward
 * is claimed. PlayAsync starts the sound, the close-up, the cheer and the confetti together, then
 * holds its task open until the reward flights are idle and a rest has passed. Chapter awaits that
 * task before it loads the next level.
 */
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Players;
using Tarnwick.UIManagement.Fly;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Chapters;

/// <summary>The loudest moment of a chapter: while its reward flies to the counters, the hero cheers close up in a shower of confetti.</summary>
public sealed class ChapterCelebration : Component
{
    private const string Key = "ChapterCelebration";

    private PlayerSpawner _playerSpawner = null!;
    private Showcase _showcase = null!;
    private UISoundController _sound = null!;
    private UIFly _flights = null!;

    [Authored(Required = true)] private CameraShowcaseProfile view = null!;
    [Authored(Required = true)] private PawnExpressionClip cheer = null!;
    [Authored(Required = true)] private ParticleSystem[] confetti = [];

    /// <summary>The seconds after the last landing in which the player sees his counters go up.</summary>
    [Authored] private float rest = 1.2f;

    public void Construct(PlayerSpawner playerSpawner, Showcase showcase, UISoundController sound, UIFly flights) =>
        (_playerSpawner, _showcase, _sound, _flights) = (playerSpawner, showcase, sound, flights);

    public async Task PlayAsync(CancellationToken canceller)
    {
        _sound.Game(Sounds.GameFeedback.DistrictClaimed);
        // Without a spawned player only the sound and the waiting remain.
        if (_playerSpawner.Spawned)
        {
            var pawn = _playerSpawner.Player.Pawn;
            _showcase.Activate(new ShowcaseRequest { Key = Key, Transform = pawn.Transform, CameraShowcaseProfile = view });
            // This object moves to the hero before the confetti starts.
            Transform.Position = pawn.Transform.Position;
            // Half a turn from the view's AxisX: a value of 30 turns the hero to 210 degrees.
            pawn.Teleport(Transform.Position, Rotations.FromEuler(0, view.Record.AxisX + 180, 0));
            // The callback plays the clip again without a callback of its own, so it is started at
            // most twice.
            pawn.Expressions.Play(cheer, () => pawn.Expressions.Play(cheer));
            foreach (var fountain in confetti) fountain.Play();
        }
        await Tasks.WaitUntil(() => _flights.Idle, canceller);
        // Unscaled, so slowed or stopped game time doesn't stretch the rest.
        await Tasks.Delay(rest, canceller, scaled: false);
    }
}
