/*
 * Holds the name of the root scene and the numbers that sort record kinds in authoring tools.
 */
namespace Tarnwick.Utility.Constants;

public static class EditorConstants
{
    public const string ROOT_SCENE_NAME = "Root";

    /// <summary>Authoring tools list the kinds of records by these numbers, lower ones first.</summary>
    public static class RecordOrder
    {
        /// <summary>
        /// Lower means earlier, so UI at -105000 leads the list and PickupNodes at -69000 ends it.
        /// </summary>
        public const int UI = -105000;
        public const int Server = -101000;
        public const int Asset = -100000;
        public const int Key = -99000;
        public const int Camera = -98000;
        public const int Surface = -97000;
        public const int World = -96000;
        public const int Level = -95000;
        /// <summary>
        /// Uses the gap between its neighbours: -94500 falls after Level at -95000 and before Npc
        /// at -91000.
        /// </summary>
        public const int CityLevel = -94500;
        public const int Npc = -91000;
        public const int Pawn = -90000;
        public const int Business = -86000;
        public const int Objective = -85000;
        public const int Gacha = -80000;
        public const int Chapter = -78000;
        public const int Chest = -77000;
        public const int Items = -75000;
        public const int Recipes = -70000;
        public const int PickupNodes = -69000;
    }
}
