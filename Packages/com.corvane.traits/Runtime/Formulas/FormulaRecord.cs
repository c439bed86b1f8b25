using Corvane.Traits.Curves;
using Engine;

namespace Corvane.Traits.Formulas;

public class FormulaRecord : Asset, IIdentifier
{
    public string Id => Name;
    [Authored] public string Definition { get; internal set; } = "";

    /// <summary>What "curve" calls in the text read.</summary>
    [Authored] public CurveRecord? Curve { get; internal set; }
}
