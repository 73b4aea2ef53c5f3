export const RuntimeStateName = {
  app_start_time: 'app_start_time',
  exchange_websocket: 'exchange_websocket',
  account_websocket: 'account_websocket',
  account_token: 'account_token',
  query_merge_candle_data: 'query_merge_candle_data',
  request_balance: 'request_balance',
  publishers: 'publishers',
  expert_game_data: 'expert_game_data',
  pushToken: 'pushToken',
} as const;

/** The state of a running operation. */
export enum RunState {
  UNKNOWN = 0,
  ING = 1,
  DONE = 2,
  FAILED = 3,
}

export const KYCLevelStatus = {
  NOT_STARTED: 'NOT_STARTED',
  REVIEWING: 'REVIEWING',
  PASSED: 'PASSED',
  HALF_FAILED: 'HALF_FAILED',
  FAILED: 'FAILED',
} as const;
export type KYCLevelStatus = (typeof KYCLevelStatus)[keyof typeof KYCLevelStatus];

export const KYC_DOC_Type = {
  ID_CARD: 'ID_CARD',
  PASSPORT: 'PASSPORT',
  DRIVING_LISENCE: 'DRIVING_LISENCE',
} as const;
export type KYC_DOC_Type = (typeof KYC_DOC_Type)[keyof typeof KYC_DOC_Type];

export interface RuntimeState {
  name: string;
  state: unknown;
  message: unknown;
  updateTime: number;
}

/** What long-lived services say of themselves, for the developer's page. */
export class RuntimeStateManager {
  static readonly shared = new RuntimeStateManager();
  private readonly states = new Map<string, RuntimeState>();

  put(name: string, state: unknown, message?: unknown): void {
    this.states.set(name, { name, state, message, updateTime: Date.now() });
  }

  getStateList(): RuntimeState[] {
    return [...this.states.values()];
  }
}
