/*
 * Bundles the bonus requests and notices with hooks that load bonus data for pages. The hooks
 * share `useAsked`, which subscribes to a request in an effect and keeps its loading flag, answer
 * or error in state.
 */
import { useEffect, useState } from 'react';
import { map, type Observable } from 'rxjs';
import { BotBonusApi } from './BotBonusApi';
import * as notices from './notices';

interface Asked<T> {
  loading: boolean;
  data?: T;
  error?: unknown;
}

/** Sends a request while its answer is wanted, and gives the answer. */
function useAsked<T>(ask: () => Observable<T>, isWanted: boolean): Asked<T> {
  const [state, setState] = useState<Asked<T>>({ loading: isWanted });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it asks once each time that the answer is wanted
  useEffect(() => {
    if (!isWanted) return;
    const asking = ask().subscribe({
      // Each outcome replaces the whole state, so an answer and an error never stand side by side.
      next: (data) => setState({ data, loading: false }),
      error: (error) => setState({ error, loading: false }),
    });
    // Unsubscribing on unmount, or once the answer is no longer wanted, keeps a late answer from
    // setting state.
    return () => asking.unsubscribe();
  }, [isWanted]);
  return state;
}

/**
 * An answer whose `results` is missing or isn't an array counts as an empty list, so pages can go
 * through the records without a check.
 */
const recordsOf = ({ results }: { results?: unknown }): unknown[] => (Array.isArray(results) ? results : []);

/** Requests, texts and hooks for pages about bonuses. */
export const BotBonusUtils = {
  ...notices,
  collect: BotBonusApi.collectBotBonus,
  requestBotBonus: BotBonusApi.requestBotBonus,
  bonusTaskRegister: BotBonusApi.bonusTaskRegister,
  bonusTaskDetail: BotBonusApi.bonusTaskDetail,
  bonusTaskClaim: BotBonusApi.bonusTaskClaim,
  bonusTaskClaimCheck: BotBonusApi.checkBonusTaskState,

  useBotBonus: (enabled: boolean) => useAsked(BotBonusApi.requestUserBotBonus, enabled),

  useBotBonusRecord() {
    // Pages get the failure as `errorMsg`, but it is the raw error of the request, not a text.
    const { error: errorMsg, ...state } = useAsked(
      () => BotBonusApi.requestBotBonusRecord().pipe(map(recordsOf)),
      true,
    );
    return { ...state, errorMsg };
  },

  useBotBonusTaskState({ bonus_id }: { bonus_id: string }) {
    const { error: errorMsg, ...state } = useAsked(() => BotBonusApi.checkBonusTaskState(bonus_id), true);
    return { ...state, errorMsg };
  },
};
