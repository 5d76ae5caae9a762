using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>A JSON file of an author on its way into a bundle: read once as the game will, so that faults show here.</summary>
static class DataFile
{
    static readonly JsonDocumentOptions lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    internal static void Add(BundleWriter bundle, string asset, string text)
    {
        var json = JsonNode.Parse(text, documentOptions: lenient);
        if (json is not JsonObject record || !record.Remove("kind", out var kind))
        {
            bundle.Add(asset, text); // a table or list that the game reads itself
            return;
        }
        string name = kind!.GetValue<string>();
        var type = Kinds.Find<Asset>(name) ?? throw new InvalidDataException($"no class is marked [Kind(\"{name}\")]");
        string plain = record.ToJsonString();
        Json.ReadStrictly(type, plain);
        bundle.Add(asset, name, Encoding.UTF8.GetBytes(plain));
    }
}
