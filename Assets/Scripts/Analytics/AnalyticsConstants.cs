/*
 * Keeps the reported event names in one place, from which the event contexts take their EventName.
 */
namespace Tarnwick.Analytics;

public static class AnalyticsConstants
{
    /// <summary>The names under which the game's events are reported.</summary>
    public static class Events
    {
        public const string GAME_STARTED = "GameStarted";
        public const string OBJECTIVE_STARTED = "ObjectiveStarted";
        public const string OBJECTIVE_COMPLETED = "ObjectiveCompleted";
        public const string CONSTRUCTION_STARTED = "ConstructionStarted";
        /// <summary>
        /// Reported for one component's new level, with the ids of both component and business,
        /// whereas BUSINESS_UPGRADE concerns the business as a whole.
        /// </summary>
        public const string BUSINESS_COMPONENT_UPGRADE = "BusinessComponentUpgrade";
        public const string BUSINESS_UPGRADE = "BusinessUpgrade";
        public const string CAR_UPGRADE = "CarUpgrade";
        public const string POP_UP_OPEN = "PopUpOpen";
        public const string SCREEN_OPEN = "ScreenOpen";
        public const string TIMER_SKIP = "TimerSkip";
    }
}
