using System;
using System.Threading;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Objectives.UI;
using Tarnwick.Tutorial;

namespace Tarnwick.Objectives;

/// <summary>
/// Some objectives are done in the inventory. For these, a tap on the objective panel points at its button, unless the player has to fetch
/// better gear first.
/// </summary>
public sealed class ObjectiveGearHint(
    TutorialSequenceRecord record, TutorialService tutorials, ObjectivePanelUI panel, OwnedGear gear, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    private readonly TutorialSequenceEntity _sequence = tutorials.GetSequence(record.Id) ?? throw new ContentException($"The server lacks {record.Id}");

    public void Initialize() => panel.OnClicked += OnPanelClicked;

    public void Dispose() => panel.OnClicked -= OnPanelClicked;

    private void OnPanelClicked(ObjectiveEntity objective)
    {
        if (!objective.InInventory || _sequence.Accepted) return;
        if (objective.Type is ObjectiveType.CHANGE_EQUIPMENT || gear.CanImprove) tutorials.BeginTutorial(_sequence, sessionCanceller);
    }
}
