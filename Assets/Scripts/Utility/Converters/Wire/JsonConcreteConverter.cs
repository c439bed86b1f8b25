/*
 * Picks the type that the serializer works with: T for a declared interface on reading, the
 * value's runtime type on writing.
 */
using System;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarnwick.Utility.Converters;

/// <summary>Reads a value declared as an interface as the concrete record <typeparamref name="T"/>.</summary>
public sealed class JsonConcreteConverter<T> : JsonConverter<object>
{
    /// <summary>
    /// Put it on single members: in the options it would be chosen again for the nested call and
    /// recurse without end.
    /// </summary>
    public override bool CanConvert(Type typeToConvert) => true;

    public override object? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize(ref reader, typeToConvert.IsInterface ? typeof(T) : typeToConvert, options);

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, value.GetType(), options);
}
