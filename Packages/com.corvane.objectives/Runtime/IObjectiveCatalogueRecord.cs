/*
 * Describes a catalogue: an id and its records, of any record type.
 */
namespace Corvane.Objectives;

public interface IObjectiveCatalogueRecord<TRecord> where TRecord : IObjectiveRecord
{
    string Id { get; }
    TRecord[] Records { get; }
}
