using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.AssetManagement;

/// <summary>Every record of the game by its id: all that lies in a folder named Keys or Records.</summary>
public sealed class AssetManagerDatabase(ILogger logger)
{
    internal static readonly string[] Labels = ["keys", "records"];

    private readonly Dictionary<string, IIdentifiable> _loadedIdentifiables = [];

    public event Action? OnLoaded;

    public bool Loaded { get; private set; }

    public async Task Load()
    {
        var load = Content.LoadAll<IIdentifiable>(Labels, Add);
        try
        {
            await load;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            logger.Error("Failed to load asset manager's database");
            throw;
        }
        finally
        {
            Content.Release(load);
        }
        Loaded = true;
        OnLoaded.TryInvoke();
    }

    public bool Contains(string id) => _loadedIdentifiables.ContainsKey(id);

    /// <summary>A record of another type under that id is an error.</summary>
    public bool TryGet<T>(string id, [NotNullWhen(true)] out T? record) where T : class, IIdentifiable
    {
        record = null;
        if (_loadedIdentifiables.TryGetValue(id, out var found)) record = (T)found;
        else logger.Warning($"Identifiable of type {typeof(T).FullName} and with id {id} was not found");
        return record is not null;
    }

    /// <summary>All of a type, as they stand when the caller walks them.</summary>
    public bool TryGet<T>(out IEnumerable<T> records) where T : class, IIdentifiable
    {
        records = _loadedIdentifiables.Values.OfType<T>();
        return records.Any();
    }

    private void Add(IIdentifiable record)
    {
        if (!_loadedIdentifiables.TryAdd(record.Id, record))
            logger.Warning($"Record with id {record.Id} already exists. Skipping...");
    }
}
