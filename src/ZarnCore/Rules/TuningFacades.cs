using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class GameTuningDataFacade : TuningDataFacade<GameTuningDataFacade>;

public sealed class ClientGameTuningDataFacade : TuningDataFacade<ClientGameTuningDataFacade>;

/// <summary>The player levels at which features open.</summary>
public sealed class UnlocksTuningFacade : TuningDataFacade<UnlocksTuningFacade>;

public sealed class KingdomMapTuningDataFacade : TuningDataFacade<KingdomMapTuningDataFacade>;

public sealed class KingdomGateKeeperTuningDataFacade : TuningDataFacade<KingdomGateKeeperTuningDataFacade>;
