global using ValueType = Corvane.Traits.Stats.ValueType;
