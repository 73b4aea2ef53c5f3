import { useCallback } from 'react';
import { map, type Observable } from 'rxjs';
import type { ListSource } from '@/lib/common/listSource';
import type { TokenPage } from '@/lib/common/useTokenPages';
import type { MessageKey } from '@/locales/en';
import { getDisplayCurrency } from '../account/demoCoin';
import { FuturesApi } from '../api/futuresApi';
import { recordId, useOwnPages } from '../useOwnPages';
import type { FuturesCashflowSubType, FuturesCashflowType } from '../wireFutures';
import type { WireCashflowPage, WireFuturesCashflow } from '../wireFuturesRecords';

/** A change of a balance, as a list shows it. */
export interface Cashflow extends Omit<WireFuturesCashflow, 'coins'> {
  /** Name of the coin on screens. */
  coin: string;
  /** Signed amount. */
  amount?: string;
}

export function formatCashflow({ coins: [first] = [], ...cashflow }: WireFuturesCashflow): Cashflow {
  return { ...cashflow, coin: getDisplayCurrency(first?.coin ?? ''), amount: first?.amount };
}

const TEXTS: Record<FuturesCashflowType, MessageKey> = {
  FUNDING_FEE: 'cashflow_funding_fee',
  LIQUIDATION_FEE: 'cashflow_liquidation_fee',
  MARGIN_SWAP: 'margin_swap',
  POSITION_SETTLEMENT: 'position_settlement',
  REMEDY: 'remedy',
  TRADING_FEE: 'account_trading_fee',
  TRANSFER: 'transfer',
  TRIAL_FUND: 'futures_trial_fund',
};

/** Texts of subtypes that say more than the text of their type. */
const FINER_TEXTS: Record<FuturesCashflowSubType, MessageKey> = {
  ACCOUNT_IN: 'transfer',
  ACCOUNT_OUT: 'transfer',
  STRATEGY_IN: 'transfer',
  STRATEGY_OUT: 'transfer',
  DELISTING: 'cashflow_delisting',
  ISO_AUTO_IN: 'cashflow_iso_auto_in',
  ISO_AUTO_OUT: 'cashflow_iso_auto_out',
  ISO_MANUAL_IN: 'cashflow_iso_manual_in',
  ISO_MANUAL_OUT: 'cashflow_iso_manual_out',
  TRADING: 'account_trading_fee',
};

/** Text key for the kind of a cashflow. A service may add kinds that have no text yet. */
export const getCashflowTypeText = ({
  cashflow_type,
  sub_type,
}: Pick<WireFuturesCashflow, 'cashflow_type' | 'sub_type'>): MessageKey | undefined =>
  (sub_type && FINER_TEXTS[sub_type]) ?? TEXTS[cashflow_type];

const toPage = (answer: Observable<WireCashflowPage>): Observable<TokenPage<Cashflow>> =>
  answer.pipe(
    map(({ cashflows = [], page_token }) => ({
      items: cashflows.map(formatCashflow),
      nextPageToken: page_token || undefined,
    })),
  );

const PAGE = 20;

/** Cashflows of one position, for `CommonRefreshList`. */
export function usePositionCashflow(position_id: string): ListSource<Cashflow> {
  const read = useCallback(
    (page_token = '') => toPage(FuturesApi.queryPositionCashflowApi({ page_token, position_id, limit: PAGE })),
    [position_id],
  );
  return useOwnPages(read, recordId);
}

/** All cashflows of the account, of one type or of every type, for `CommonRefreshList`. */
export function useTradeCashflow(filter: FuturesCashflowType | 'all' = 'all', limit = PAGE): ListSource<Cashflow> {
  const cashflow_type = filter === 'all' ? undefined : filter;
  const read = useCallback(
    (page_token = '') => toPage(FuturesApi.queryTradeCashflowApi({ page_token, cashflow_type, limit })),
    [cashflow_type, limit],
  );
  return useOwnPages(read, recordId);
}
