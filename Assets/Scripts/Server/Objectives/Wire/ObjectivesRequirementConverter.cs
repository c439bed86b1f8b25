/*
 * Converts objective definitions by hand, since the shape of "requirements" depends on the value
 * of "type". Read parses the whole object, takes the type, lets RequirementsType choose the
 * record, and fills the gaps with defaults. Write puts the same keys out again. The definition's
 * properties carry no JSON names of their own, so a new property must be added to both methods.
 */
using System;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tarnwick.Objectives;
using Tarnwick.Server.Core;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Objectives;

/// <summary>Reads and writes an objective definition, whose "type" names the record in its "requirements".</summary>
public sealed class ObjectivesRequirementConverter : JsonConverter<ObjectiveDefinition>
{
    private const string ID = "id";
    private const string TYPE = "type";
    private const string NAME = "name";
    private const string DESCRIPTION = "description";
    private const string MAX_PROGRESS = "max_progress";
    private const string REQUIREMENTS = "requirements";
    private const string REWARD = "reward";

    /// <summary>
    /// Starts from the shared wire options and only loosens name matching. It is static because
    /// options cache type metadata, which a new instance per read would build again.
    /// </summary>
    private static readonly JsonSerializerOptions AnyCase = new(WireJson.Options) { PropertyNameCaseInsensitive = true };

    public override ObjectiveDefinition Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        // Parsing the whole value first makes key order irrelevant: "requirements" may stand
        // before "type". It also leaves the reader at the end of the object, as a converter must.
        var source = JsonElement.ParseValue(ref reader);
        if (source.ValueKind != JsonValueKind.Object) throw new JsonException("An objective is an object.");
        var type = Text(source, TYPE);
        return new ObjectiveDefinition
        {
            Id = Text(source, ID),
            Type = type,
            Name = Text(source, NAME),
            Description = Text(source, DESCRIPTION),
            MaxProgress = source.TryGetProperty(MAX_PROGRESS, out var progress) ? progress.Deserialize<int>(options) : 0,
            Requirements = RequirementsType(type) is { } record && source.TryGetProperty(REQUIREMENTS, out var requirements)
                ? (IObjectiveRequirementsPayload?)requirements.Deserialize(record, AnyCase)
                : null,
            Reward = source.TryGetProperty(REWARD, out var reward) && reward.ValueKind != JsonValueKind.Null
                ? reward.Deserialize<RewardPayload>(options)
                : RewardPayload.Empty,
        };
    }

    public override void Write(Utf8JsonWriter writer, ObjectiveDefinition value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteString(ID, value.Id);
        writer.WriteString(TYPE, value.Type);
        writer.WriteString(NAME, value.Name);
        writer.WriteString(DESCRIPTION, value.Description);
        writer.WriteNumber(MAX_PROGRESS, value.MaxProgress);
        // Requirements are null for a type without a record or when the key was absent, and then
        // the key is left out. Unknown requirements are therefore not kept through a read and a
        // write.
        if (value.Requirements != null)
        {
            writer.WritePropertyName(REQUIREMENTS);
            // The runtime type is passed because the declared interface has no properties, and
            // serializing by it would lose the record's values.
            JsonSerializer.Serialize(writer, value.Requirements, value.Requirements.GetType(), options);
        }
        writer.WritePropertyName(REWARD);
        // Written in every case, so a definition read without a reward comes out with an empty
        // one.
        JsonSerializer.Serialize(writer, value.Reward, options);
        writer.WriteEndObject();
    }

    /// <summary>
    /// An unlisted type gives null instead of an exception, so an objective of a newer type still
    /// loads, only without requirements.
    /// </summary>
    private static Type? RequirementsType(string type) => type switch
    {
        ObjectiveType.BUSINESS => typeof(BusinessObjectiveRequirementsPayload),
        ObjectiveType.BUSINESS_COMPONENT => typeof(BusinessComponentObjectiveRequirementsPayload),
        ObjectiveType.CONSTRUCTION => typeof(ConstructionObjectiveRequirementsPayload),
        ObjectiveType.DISTRICT => typeof(DistrictObjectiveRequirementPayload),
        ObjectiveType.HEIST => typeof(HeistObjectiveRequirements),
        ObjectiveType.ITEM => typeof(ItemObjectiveRequirementsPayload),
        ObjectiveType.TOOL_CRAFTING => typeof(ToolCraftingObjectiveRequirements),
        ObjectiveType.VEHICLE => typeof(VehicleObjectiveRequirementsPayload),
        ObjectiveType.VISIT_LEVEL => typeof(VisitLevelObjectiveRequirementsPayload),
        _ => null,
    };

    /// <summary>
    /// Returns an empty text both for a missing key and for a JSON null, so the definition's texts
    /// are never null after a read.
    /// </summary>
    private static string Text(JsonElement source, string key) =>
        source.TryGetProperty(key, out var value) ? value.Deserialize<string>(WireJson.Options) ?? "" : "";
}
