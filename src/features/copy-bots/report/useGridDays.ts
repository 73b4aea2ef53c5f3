import { useCallback } from 'react';
import { AppConstants } from '@/core/constants/AppConstants';
import { useRouteParams } from '@/core/navigation/hooks';
import { copyTradeReads, type DaysOf } from '@/lib/trade/api/copyTradeReads';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

export interface GridReport {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  /** Whether the grid is a bot that can be copied, or the user's own copy. */
  source: DaysOf;
}

/** The grid whose report the open page shows. */
export function useGridReport(): GridReport {
  const {
    qv_order_id = '',
    qv_order_type = ExchangeOrderType.gridV4,
    source = 'bot',
  } = useRouteParams<'GridV4BotReportDayListPage'>();
  return { qv_order_id, qv_order_type, source };
}

/** Reads the days of a grid's report, newest first. */
export function useReadGridDays({ qv_order_id, qv_order_type, source }: GridReport) {
  return useCallback(
    (token?: string) =>
      copyTradeReads.queryGridDays(source, { qv_order_id, qv_order_type, tz_offset: AppConstants.tzOffset }, token),
    [qv_order_id, qv_order_type, source],
  );
}
