/*
 * Reads the transfers of a bot page by page and turns single records into rows for a money list.
 * The hook builds one query, sends it to the endpoint that fits the order type and reshapes each
 * page for `useTokenPages`, which gets `idOf` to tell records apart. `formatMarginRecord` works
 * apart from that reading: it needs only a record and a text lookup, and keeps no state.
 */
import { useCallback } from 'react';
import { map } from 'rxjs';
import type { MessageKey } from '@/locales/en';
import { amountText } from '../../../common/figures';
import type { ListSource } from '../../../common/listSource';
import { SafeDecimal } from '../../../common/SafeDecimal';
import { useTokenPages } from '../../../common/useTokenPages';
import type { BotName } from '../../../trade/api/botCalls';
import { botTransfers } from '../../../trade/api/botTransfers';
import type { TextLookup } from '../../../trade/serverErrors/serviceError';
import type { WireTransferRecord } from '../../../trade/wireBotAnswers';
import { TransferType } from '../../../trade/wireBotSettings';
import { AdjustParamsType } from '../../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../../trade/wireOrderTypes';
import type { MoneyRow } from './incomeRecords';

const idOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

interface TransfersOf {
  id: string;
  orderType: BotName['orderType'];
  type?: TransferType;
}

/** All transfers into a bot and out of it, also those that failed, the latest first, for `CommonRefreshList`. */
export function useFetchTransferRecord({ id: orderId, orderType, type }: TransfersOf): ListSource<WireTransferRecord> {
  // The function has to stay the same between renders, because another `read` begins a new list.
  // Only a change of bot, order type or transfer type may do that.
  const read = useCallback(
    (page_token?: string) => {
      const query = { orderId, orderType, type, page_token };
      const page =
        orderType === ExchangeOrderType.futures_smart_trade
          ? botTransfers.queryTransferRecordV3(query)
          : botTransfers.queryTransferRecordV2(query);
      return page.pipe(
        map(({ orders, nextPageToken }) => ({ items: orders, nextPageToken: nextPageToken ?? undefined })),
      );
    },
    [orderId, orderType, type],
  );
  return useTokenPages({ read, idOf });
}

const TITLES: Partial<Record<TransferType, Readonly<Record<'in' | 'out', MessageKey>>>> = {
  [TransferType.investment]: {
    in: 'mtg_add_and_withdraw_history_add_investment',
    out: 'mtg_add_and_withdraw_history_withdraw_investment',
  },
  [TransferType.margin]: { in: 'transfer_type_margin_in', out: 'transfer_type_margin_out' },
};

type TransferRecord = Pick<WireTransferRecord, 'type' | 'amount' | 'coin' | 'create_time'> & {
  /** "in" or "out", in any letter case. */
  direction: string;
  status?: string;
  /** Change of the bot that has moved the margin, where the user didn't. */
  margin_source?: string;
};

/** A transfer of investment or margin, as its list shows it. */
export function formatMarginRecord(record: TransferRecord, $st: TextLookup): MoneyRow {
  const { type, amount, coin, status, margin_source, create_time } = record;
  // Whatever isn't "in" counts as "out", an empty direction too.
  const isIn = record.direction.toLowerCase() === 'in';
  const name = TITLES[type]?.[isIn ? 'in' : 'out'];
  // A type without an entry in `TITLES` gets an empty title, and keeps it when the transfer
  // failed: the text for a failure needs a title to put in.
  const title = name ? $st(name) : '';
  const isOfRange = type === TransferType.margin && margin_source === AdjustParamsType.adjust_params;
  // The sign comes from the direction alone. The amount loses its own first, so -5 going out gets
  // one minus sign and not two.
  return {
    direction: isIn,
    title: title && status === 'error' ? $st('grid_futures_transfer_failed', { transfer: title }) : title,
    subTitle: isOfRange ? $st('grid_position_adjust_position') : '',
    value: `${isIn ? '+' : '-'}${amountText(new SafeDecimal(amount).abs(), coin, { exact: true })}`,
    date: new SafeDecimal(create_time).toNumber(),
  };
}
