/*
 * Names the stages of a load; an unset field reads None.
 */
namespace Tarnwick.Utility.Enums;

public enum LoadingStateType
{
    None = 0,
    Loading = 1,
    Completed = 2,
    Released = 3,
}
