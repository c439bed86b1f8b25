/*
 * Gathers the names by which code addresses the animators, so that callers share one spelling.
 * Names that are used as numbers are hashed once, when their class is first initialised, and kept
 * in static readonly fields because a method result can't be a const. Names that are used as text,
 * and the layer indexes, are consts. The strings must match the animator assets exactly: the
 * compiler can't notice a name that was changed on one side only.
 */
using Engine;

namespace Tarnwick.Utility.Constants;

/// <summary>Parameters, states, clips and events of the authored animators.</summary>
public static class AnimatorConstants
{
    public static readonly int Close = Animator.Hash("Close");
    public static readonly int Open = Animator.Hash("Open");
    public static readonly int Show = Animator.Hash("Show");
    public static readonly int Hide = Animator.Hash("Hide");
    public static readonly int Succeed = Animator.Hash("Succeed");
    public static readonly int Fail = Animator.Hash("Fail");
    public static readonly int Play = Animator.Hash("Play");
    public static readonly int Pop = Animator.Hash("Pop");
    public static readonly int Celebrate = Animator.Hash("Celebrate");
    public static readonly int Velocity = Animator.Hash("Velocity");
    public static readonly int Level = Animator.Hash("Level");

    /// <summary>
    /// Split by kind of name, because the same word can occur in several kinds: an expression has a
    /// state name and a different clip name.
    /// </summary>
    public static class Pawn
    {
        public static class Keys
        {
            public static readonly int Moving = Animator.Hash("Moving");
            public static readonly int ActionType = Animator.Hash("ActionType");
            public static readonly int ExpressionType = Animator.Hash("ExpressionType");
            public static readonly int AttackSpeed = Animator.Hash("AttackSpeed");
            public static readonly int ExpressionSpeed = Animator.Hash("ExpressionSpeed");
            public static readonly int ToolWielded = Animator.Hash("ToolWielded");
        }

        /// <summary>
        /// Layer indexes count from zero and follow the order of the layers in the pawn's animator,
        /// so reordering the layers there means changing these numbers.
        /// </summary>
        public static class Layers
        {
            public const int MOVEMENT = 0;
            public const int ACTION = 1;
            public const int EXPRESSION = 2;
        }

        /// <summary>
        /// Kept as text and not hashed, unlike the keys above.
        /// </summary>
        public static class States
        {
            public const string EXPRESSION_A = "ExpressionA";
            public const string EXPRESSION_B = "ExpressionB";
        }

        /// <summary>The clips that may be replaced.</summary>
        public static class Overrides
        {
            /// <summary>
            /// These are the names of clips, not of states: the clip "PawnExpressionA" is a
            /// different name from the state "ExpressionA". An AnimatorOverride pairs one of them
            /// with the clip that takes its place.
            /// </summary>
            public const string ATTACK = "PawnAttack";
            public const string EXPRESSION_A = "PawnExpressionA";
            public const string EXPRESSION_B = "PawnExpressionB";
            public const string IDLE = "PawnIdleSimple";
            public const string WALK = "PawnWalk";
            public const string RUN = "PawnRun";
            public const string RUN_EMPTY_HANDS = "PawnRunEmptyHands";
        }

        /// <summary>
        /// Event names are compared as text, so they must equal the names written in the clips. The
        /// text of DECLINE_ATTACK is "DeclinedAttack", which differs from its field name.
        /// </summary>
        public static class Events
        {
            public const string ATTACK = "Attack";
            public const string DECLINE_ATTACK = "DeclinedAttack";
            public const string TOOL_EFFECT = "ToolEffect";
        }
    }

    /// <summary>
    /// The hashed names carry the prefix "Cutscene", which the fields leave out.
    /// </summary>
    public static class Cutscene
    {
        public static readonly int StageCurrent = Animator.Hash("CutsceneStageCurrent");
        public static readonly int StageCompleted = Animator.Hash("CutsceneStageCompleted");
    }

    /// <summary>
    /// The prefixes Owl and Chest separate two groups of names.
    /// </summary>
    public static class Gacha
    {
        public static readonly int OwlAppear = Animator.Hash("OwlAppear");
        public static readonly int OwlIdle = Animator.Hash("OwlIdle");
        public static readonly int OwlSuccess = Animator.Hash("OwlSuccess");
        public static readonly int OwlGenericReward = Animator.Hash("OwlGenericReward");
        public static readonly int OwlLegendaryReward = Animator.Hash("OwlLegendaryReward");
        public static readonly int ChestDropdown = Animator.Hash("ChestDropdown");
        public static readonly int ChestNextItem = Animator.Hash("ChestNextItem");
        public static readonly int ChestOpen = Animator.Hash("ChestOpen");
        public static readonly int ChestOpenFailed = Animator.Hash("ChestOpenFailed");
        public static readonly int ChestOpenSuccess = Animator.Hash("ChestOpenSuccess");
        public static readonly int ChestClose = Animator.Hash("ChestClose");
    }

    /// <summary>
    /// Hashed separately from the pawn's names, although both concern characters.
    /// </summary>
    public static class Worker
    {
        public static readonly int Working = Animator.Hash("Working");
        public static readonly int IdleIndex = Animator.Hash("IdleIndex");
    }
}
