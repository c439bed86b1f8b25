/*
 * Turns a view's class into the id of its asset record and looks that record up in the asset
 * database. Screens and popups go in two steps: ScreenId or PopupId cuts the class name down to a
 * short id, and the lookups put the prefix before it. Components do both in one call. The Try
 * methods report a missing key as false, while the Get methods throw with the full id in the
 * message.
 */
using System;
using System.Collections.Generic;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.UIManagement;

/// <summary>Finds the asset key of a screen, popup or component by its class: "ShopScreen" is "AssetKey_UIScreen_Shop".</summary>
internal static class ViewKeys
{
    private const string ScreenPrefix = "AssetKey_UIScreen_";
    private const string ScreenSuffix = "Screen";
    private const string PopupPrefix = "AssetKey_UIPopup_";
    private const string PopupSuffix = "Popup";
    private const string ComponentPrefix = "AssetKey_UIComponent_";

    /// <summary>
    /// Cuts six characters by length without checking what they are, so the class name must end in
    /// "Screen".
    /// </summary>
    public static string ScreenId<T>() where T : UIScreen => typeof(T).Name[..^ScreenSuffix.Length];

    public static string PopupId(Type popup) => popup.Name[..^PopupSuffix.Length];

    public static bool TryGetScreen(AssetManager assetManager, string id, out AssetKey key) => TryGet(assetManager, ScreenPrefix + id, out key);

    public static bool TryGetPopup(AssetManager assetManager, string id, out AssetKey key) => TryGet(assetManager, PopupPrefix + id, out key);

    public static AssetKey GetScreen(AssetManager assetManager, string id) =>
        TryGetScreen(assetManager, id, out var key) ? key : throw new KeyNotFoundException(ScreenPrefix + id);

    public static AssetKey GetPopup(AssetManager assetManager, string id) =>
        TryGetPopup(assetManager, id, out var key) ? key : throw new KeyNotFoundException(PopupPrefix + id);

    /// <summary>
    /// Unlike screens and popups, a component keeps its whole class name, with no suffix cut.
    /// </summary>
    public static AssetKey GetComponent<T>(AssetManager assetManager) where T : UIManagerComponent =>
        TryGet(assetManager, ComponentPrefix + typeof(T).Name, out var key) ? key : throw new KeyNotFoundException(ComponentPrefix + typeof(T).Name);

    private static bool TryGet(AssetManager assetManager, string id, out AssetKey key)
    {
        key = null!;
        // False also when the id exists but its record is no AssetKey; key is then null.
        if (!assetManager.Database.Contains(id) || !assetManager.Database.TryGet<AssetKey>(id, out var found)) return false;
        key = found;
        return true;
    }
}
