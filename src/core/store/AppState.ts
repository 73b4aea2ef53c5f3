import { type TypedUseSelectorHook, useSelector } from 'react-redux';
import type { Middleware, Store } from 'redux';

/** Form of every action that is sent to the store. */
export interface AppAction<T = unknown> {
  type: string;
  data: T;
}

/**
 * The store's slices. Each module that owns one adds it:
 * `declare module '@/core/store/AppState' { interface RootState { theme: Theme } }`
 */
// biome-ignore lint/suspicious/noEmptyInterface: slices fill it
export interface RootState {}

export type AppStore = Store<RootState, AppAction>;

export interface SliceChange<S> {
  action: AppAction;
  next: S;
  previous: S;
}

/** A part of the store: its reducer, and the effects of its changes. */
export interface Slice<S> {
  reducer: (state: S | undefined, action: AppAction) => S;
  /**
   * Effects of an action, such as storage, sockets and reports. Runs after every action, once the store holds the new
   * state.
   */
  afterUpdate?: (change: SliceChange<S>) => void;
}

/** The holder of the store, for code outside screens. */
export const AppState = {
  store: undefined as AppStore | undefined,

  getState(): RootState {
    if (!AppState.store) throw new Error('The store is not there yet');
    return AppState.store.getState();
  },

  dispatch(type: string, data?: unknown): void {
    AppState.store?.dispatch({ type, data });
  },
};

export const dispatch = AppState.dispatch;

export const useAppSelector: TypedUseSelectorHook<RootState> = useSelector;

/**
 * Runs the slices' `afterUpdate`. Reducers only compute; their effects happen here, once the store holds the new state.
 */
export function sliceEffects(slices: { [K in keyof RootState]?: Slice<RootState[K]> }): Middleware<object, RootState> {
  const reacting = Object.entries(slices as Record<string, Slice<unknown>>).filter(([, slice]) => slice.afterUpdate);
  return ({ getState }) =>
    (next) =>
    (action) => {
      const before = getState() as unknown as Record<string, unknown>;
      const result = next(action);
      const after = getState() as unknown as Record<string, unknown>;
      for (const [key, slice] of reacting) {
        slice.afterUpdate?.({ action: action as AppAction, previous: before[key], next: after[key] });
      }
      return result;
    };
}
