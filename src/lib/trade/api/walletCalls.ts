import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import {
  expecting,
  expectingList,
  flag,
  listOf,
  number,
  type ReadBy,
  type Reader,
  recordOf,
  text,
} from '@/lib/common/readers';
import { parseProtocolToDisplay } from '../chainNames';
import { type DWRecord, DWUtils } from '../walletRecords';
import { WITHDRAW_REJECT_REASON, WithdrawRecordStatus } from '../wireFunds';
import { WALLET_SERVICE_PATHS } from '../wirePaths';
import { ask } from './calls';
import type { ExchangeApiKey } from './ExchangeApiKey';

const at = (path: keyof typeof WALLET_SERVICE_PATHS): string => hosts().walletApiHost + WALLET_SERVICE_PATHS[path];

const readLimits = recordOf({
  deposit: recordOf({ min: text }),
  withdraw: recordOf({
    min: text,
    max: text,
    daily_max: text,
    kyc_min: text,
    kyc_max: text,
    kyc_daily_max: text,
  }),
});
const readCoin = recordOf(
  {
    name: text,
    code: text,
    full_name: text,
    protocol: text,
    fee: text,
    precision: number,
    tx_type: listOf(text),
    deposit: flag,
    withdraw: flag,
    has_tag: flag,
    trade_confirmation: number,
    no_reserve: flag,
    maintain: flag,
    contract_address: text,
    wallet_type: text,
    limits: readLimits,
  },
  'name',
  'code',
);

/** A limit that isn't set is unknown, never 0. Amounts stay texts: as numbers, small ones lose their digits. */
const limit = (value: string | undefined): string | undefined => value || undefined;

/** Converts the wallet service's record of a coin on one of its chains. */
function resolveDWCoin(wire: ReadBy<typeof readCoin>) {
  const { name, protocol = '', limits, tx_type = [] } = wire;
  const { deposit, withdraw } = limits ?? {};
  return {
    coinName: name,
    /** Code of the coin on this chain, by which addresses and records name it. */
    currency: wire.code,
    /** Full name of the coin; empty where it equals the short name. */
    fullName: wire.full_name === name ? '' : (wire.full_name ?? ''),
    protocol,
    protocolDisplay: parseProtocolToDisplay(name, protocol),
    /** Withdrawal fee in the coin, taken out of the amount that is withdrawn. */
    fee: wire.fee,
    withdrawPrecision: wire.precision,
    limits: {
      deposit: { min: limit(deposit?.min) },
      withdraw: { min: limit(withdraw?.min), max: limit(withdraw?.max), daily: limit(withdraw?.daily_max) },
      kycWithdraw: {
        min: limit(withdraw?.kyc_min),
        max: limit(withdraw?.kyc_max),
        daily: limit(withdraw?.kyc_daily_max),
      },
    },
    supportDeposit: tx_type.includes('DEPOSIT'),
    supportWithdraw: tx_type.includes('WITHDRAW'),
    noReserve: wire.no_reserve ?? false,
    maintain: wire.maintain ?? false,
    tradeConfirmation: wire.trade_confirmation,
    withdraw_memo: wire.has_tag ?? false,
    deposit_enabled: wire.deposit ?? false,
    withdraw_enabled: wire.withdraw ?? false,
    contract_address: wire.contract_address,
    wallet_type: wire.wallet_type,
  };
}
export type DWCoinInfo = ReturnType<typeof resolveDWCoin>;

const readAddress = recordOf({ address: text, tag: text }, 'address');
export type CoinAddressInfo = ReadBy<typeof readAddress>;

/** Reads a fee. The first wallet service sends the amount alone, without a record around it. */
const readFee: Reader<string> = (fee) => text(fee) ?? recordOf({ cost: text })(fee)?.cost;

const readTransaction = recordOf(
  {
    id: text,
    txid: text,
    currency: text,
    timestamp: number,
    internal: flag,
    type: text,
    amount: text,
    fee: readFee,
    address: text,
    tag: text,
    confirmations: number,
    // Any text, even an unknown status: a withdrawal that is missing in the list looks as if it had never been sent.
    status: text,
    reason: text,
  },
  'id',
  'currency',
  'timestamp',
  'amount',
  'status',
);

function recordOfTransaction(wire: ReadBy<typeof readTransaction>): DWRecord {
  const { status } = wire;
  const wasRejected = status === WithdrawRecordStatus.REDEVU_REJECTED;
  return {
    id: wire.id,
    txId: wire.txid,
    currency: wire.currency,
    timestamp: wire.timestamp,
    internal: wire.internal ?? false,
    type: wire.type === 'deposit' ? 'deposit' : 'withdraw',
    amount: wire.amount,
    fee: wire.fee,
    address: wire.address,
    tag: wire.tag,
    confirmations: wire.confirmations,
    statusInner: status,
    status: DWUtils.convertState(status),
    canCancel: DWUtils.canCancel(status),
    approvalReason: wire.reason ?? (wasRejected ? WITHDRAW_REJECT_REASON.walletRejected : undefined),
  };
}

export const readTransactions = (list: unknown): DWRecord[] =>
  expectingList(readTransaction)(list).map(recordOfTransaction);

const readMove = recordOf(
  {
    request_id: text,
    move_tag: number,
    move_status: text,
    sub_account_id: number,
    time: number,
    direction: text,
    coin: text,
    amount: text,
  },
  'request_id',
  'time',
  'coin',
);

const coinsAt = (path: 'coins' | 'coinsV2', exchange: string): Observable<DWCoinInfo[]> =>
  ask(at(path), { exchange }).pipe(map((list) => expectingList(readCoin)(list).map(resolveDWCoin)));

/** The exchange's wallet: deposits and withdrawals of coins. */
export const walletCalls = ({ market: exchange }: ExchangeApiKey) => ({
  /** Every coin on every chain. Needs no sign-in. */
  requestAllBrokerCoins: () => coinsAt('coins', exchange),
  requestAllBrokerCoinsV2: () => coinsAt('coinsV2', exchange),

  /** The user's own address for a coin on one chain. */
  requestCoinAddress: (code: string): Observable<CoinAddressInfo> =>
    ObservableUtils.getWithTradeAuthV3(at('depositAddress'), undefined, { code, exchange }).pipe(
      map(expecting(readAddress)),
    ),

  /** Deposits or withdrawals, newest first. An empty code stands for all coins. */
  fetchDepositWithdrawHistoryV2: (code: string, type: DWRecord['type'], since = 0): Observable<DWRecord[]> =>
    ObservableUtils.getWithTradeAuthV3(at('transactions'), undefined, {
      exchange,
      code,
      tx_type: type.toUpperCase(),
      since,
      version: 'v2',
    }).pipe(map(readTransactions)),

  /** Coins that were moved between the user's balance and other accounts of the exchange. */
  requestMoveRecords: (coin = '') =>
    ObservableUtils.getWithTradeAuthV3(at('moves'), undefined, { coin, exchange }).pipe(
      map((list) =>
        expectingList(readMove)(list).map((wire) => ({
          id: wire.request_id,
          tag: wire.move_tag,
          status: wire.move_status,
          subAccountId: wire.sub_account_id,
          timestamp: wire.time,
          direction: wire.direction,
          currency: wire.coin,
          amount: wire.amount ?? '0',
        })),
      ),
    ),
});
