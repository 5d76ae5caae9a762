using System.Text.Json;
using System.Text.Json.Serialization;

namespace Korvessa;

/// <summary>Reads a question by its text. One that nobody asks is read too: the check of all content names it.</summary>
sealed class QuestionText : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(Question));

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type.GetGenericArguments()))!;

    sealed class Of<T> : JsonConverter<Question<T>>
    {
        public override Question<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Question<T>.Named(reader.GetString() ?? "");

        public override void Write(Utf8JsonWriter writer, Question<T> value, JsonSerializerOptions options) => writer.WriteStringValue(value.text);
    }
}
