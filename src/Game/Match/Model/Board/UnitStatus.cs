/*
 * Numbers the unit statuses; an unset value reads as Bleed, 0.
 */
namespace Orvane.Zarkona.Model;

public enum UnitStatus
{
    Bleed = 0,
    Poison = 1,
    Doom = 2,
    Ghost = 3,
}
