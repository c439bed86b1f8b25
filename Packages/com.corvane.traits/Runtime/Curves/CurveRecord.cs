/*
 * Makes an authored curve available under its asset name as id.
 */
using Engine;

namespace Corvane.Traits.Curves;

public class CurveRecord : Asset, IIdentifier
{
    public string Id => Name;
    [Authored] public Curve Value { get; internal set; } = new();
}
