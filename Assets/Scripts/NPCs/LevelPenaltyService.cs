using System;
using System.Collections.Generic;
using Corvane.Traits.Formulas;
using Tarnwick.Levels;
using Tarnwick.Power;

namespace Tarnwick.Npcs;

/// <summary>Makes the enemies of a heist stronger for a player whose gear is weaker than suggested, and a little weaker otherwise.</summary>
public sealed class LevelPenaltyService(ILevelEntity levelEntity, PowerService powerService)
{
    private const float MIN_LEVEL_PENALTY = -0.25f;

    /// <summary>The damage and the health of NPCs are multiplied by 1 plus this. It is 0 outside heists.</summary>
    public float Penalty
    {
        get
        {
            if (levelEntity is not HeistLevelEntity { PenaltyFormula: { } formula } heist) return 0;
            var parameters = new Dictionary<string, float>
            {
                ["power"] = powerService.Get(PowerCategory.Equipment),
                ["suggested_power"] = heist.SuggestedCombatPower,
            };
            return MathF.Max(formula.Evaluate(new FormulaEvaluationBuilder(null, null, parameters)).Value, MIN_LEVEL_PENALTY);
        }
    }
}
