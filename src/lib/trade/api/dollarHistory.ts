import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { listOf, type Reader } from '@/lib/common/readers';
import {
  bankPayment,
  cardDeposit,
  dollarWithdrawal,
  type EChannelType,
  readBankPayment,
  readCardDeposit,
  readWireDeposit,
  readWithdrawal,
  type USDHistoryRecord,
  wireDeposit,
} from '../dollarMoves';
import type { DOLLAR_PATHS } from '../wireDollars';
import { signed } from './calls';
import { dollarService } from './dollarCalls';

type Records = Observable<USDHistoryRecord[]>;

interface Page {
  records?: unknown;
  total?: number;
}

const ask = <T>(
  path: keyof typeof DOLLAR_PATHS,
  read: Reader<T>,
  toMove: (record: T) => USDHistoryRecord,
  query = {},
) =>
  signed<Page | undefined>('GET', dollarService(path), { query }).pipe(
    map((answer) => (listOf(read)(answer?.records) ?? []).map(toMove)),
  );

/** The most records that the services for cards give at once. */
const MOST = { page_no: 1, page_size: 1000 };

const withdrawals = (transfer_type?: string): Records =>
  ask('withdrawals', readWithdrawal, dollarWithdrawal, { channel: 'fbo', transfer_type });

const PAGE = 10;

const askForPayments = (page: number) =>
  signed<Page | undefined>('GET', dollarService('payments'), { query: { limit: PAGE, page: page || undefined } });

/**
 * All payments from a bank account. The first page tells how many there are, and all others are read together. A new
 * payment shifts them meanwhile.
 */
function bankPayments(known: readonly (Page | undefined)[] = [], total = 1): Records {
  const missing = Math.ceil(total / PAGE) - known.length;
  return forkJoin(Array.from({ length: missing }, (_, place) => askForPayments(known.length + place))).pipe(
    switchMap((fresh) => {
      const pages = [...known, ...fresh];
      const newTotal = Math.max(...fresh.map((page) => page?.total ?? 0));
      if (newTotal > pages.length * PAGE) return bankPayments(pages, newTotal);
      const records = pages.flatMap((page) => page?.records ?? []);
      const moves = (listOf(readBankPayment)(records) ?? []).map(bankPayment);
      return of([...new Map(moves.map((move) => [move.orderId, move])).values()]);
    }),
  );
}

/** A list that one service answers. The list of all deposits comes from several services. */
export type DollarList = Exclude<EChannelType, 'all_deposit'>;

/** Lists of dollars that the user has deposited or withdrawn, newest first. */
export const dollarHistory: Record<DollarList, () => Records> = {
  card_deposit: () => ask('cardDeposits', readCardDeposit, cardDeposit('card'), { ...MOST, type: 'CARD' }),
  wire_deposit: () => ask('wires', readWireDeposit, wireDeposit),
  ach_deposit: () => ask('achDeposits', readCardDeposit, cardDeposit('ach'), MOST),
  stripe_deposit: () => bankPayments(),
  apple_pay: () => ask('cardDeposits', readCardDeposit, cardDeposit('apple_pay'), { ...MOST, type: 'APPLEPAY' }),
  all_withdraw: () => withdrawals(),
  wire_withdraw: () => withdrawals('wire'),
  ach_withdraw: () => withdrawals('ach'),
};

/** Hands in proof of a payment. `proof_img` names a file that the user has uploaded to the exchange. */
export const uploadStripeCertificate = (order_id: string, proof_img: string): Observable<unknown> =>
  Network.post({ url: dollarService('proof'), data: { order_id, proof_img }, authType: AuthType.Spot }).pipe(
    tellLostOutcome(),
  );
