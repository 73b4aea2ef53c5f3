/*
 * Keeps one record per service name in a shared map, and lists the records for display. Services
 * report through put.
 */
import { named } from '@/lib/common/named';

export const RuntimeStateName = named(
  'app_start_time',
  'exchange_websocket',
  'account_websocket',
  'account_token',
  'query_merge_candle_data',
  'request_balance',
  'publishers',
  'expert_game_data',
  'pushToken',
);

/** The state of a running operation. */
export enum RunState {
  UNKNOWN = 0,
  ING = 1,
  DONE = 2,
  FAILED = 3,
}

export interface RuntimeState {
  name: string;
  state: unknown;
  message: unknown;
  updateTime: number;
}

/** Latest state of each long-lived service, for the developer's page. */
export class RuntimeStateManager {
  static readonly shared = new RuntimeStateManager();
  private readonly states = new Map<string, RuntimeState>();

  /**
   * Replaces the whole record, so leaving out the message drops the earlier one. A name that
   * reports again keeps its place in the list.
   */
  put(name: string, state: unknown, message?: unknown): void {
    this.states.set(name, { name, state, message, updateTime: Date.now() });
  }

  getStateList(): RuntimeState[] {
    return [...this.states.values()];
  }
}
