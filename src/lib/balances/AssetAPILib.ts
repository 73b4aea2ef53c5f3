import { map, type Observable, tap } from 'rxjs';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { random32String } from '../common/crypto';
import { hosts } from '../common/dependency';
import { expecting, flag, listOf, number, oneOf, type ReadBy, recordOf, text } from '../common/readers';
import { authorized } from '../trade/api/calls';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';
import { BALANCE_SERVICE_PATHS, WALLET_SERVICE_PATHS } from '../trade/wirePaths';
import { readHoldingPage } from './holdings';
import type { WireBalancePoint, WireBalanceStat, WireFullBalance, WireQuotaRule, WireSavedAddress } from './wire';
import type { WireCoinHoldings, WireHoldings } from './wireHoldings';

/** Days that a balance history covers. */
export const AssetBalancePeriod = { day: 1, week: 7, month: 30, season: 90, half_year: 180, year: 365 } as const;
export type AssetBalancePeriod = (typeof AssetBalancePeriod)[keyof typeof AssetBalancePeriod];

/** Codes by which the user confirms a change, with the ids of the messages that brought them. */
export type VerificationCodes = Readonly<Record<string, string>>;

export interface NewAddress {
  coin: string;
  /** The coin on its chain: "USDTERC20". */
  code: string;
  address: string;
  tag: string;
  chain?: string;
  memo?: string;
}

export type FutureTransferDirection = 'SPOT_TO_FUTURE' | 'FUTURE_TO_SPOT';

const balance = (path: string): string => hosts().balanceApiHost + path;
const wallet = (path: keyof typeof WALLET_SERVICE_PATHS): string => hosts().walletApiHost + WALLET_SERVICE_PATHS[path];

const readGrants = recordOf(
  { list: listOf(recordOf({ coin: text, amount: text, status: text, create_time: number }, 'coin', 'create_time')) },
  'list',
);

const readSavedAddress = recordOf(
  { address_id: text, coin: text, chain: text, address: text, memo: text, tag: text, whitelist: flag },
  'address_id',
  'coin',
  'address',
);
/** An address that the user withdraws to. `tag` is their own name for it. */
export type SavedAddress = ReadBy<typeof readSavedAddress>;

const readWhitelistStatus = recordOf({ whitelist_status: oneOf(Object.values(WhiteListStatus)) }, 'whitelist_status');

const readAddressBook = recordOf({ address: listOf(readSavedAddress) });

const readAddresses = (query?: { coin: string }): Observable<SavedAddress[]> =>
  authorized.get(wallet('addresses'), query).pipe(map((answer) => expecting(readAddressBook)(answer).address ?? []));

const readAddressInfo = recordOf({ exists: flag, wallet_type: text }, 'exists');

/** What the signed-in user has and may withdraw, as the balance and wallet services tell it. */
export const AssetAPILib = {
  fetchFullBalance: () =>
    authorized.get<WireFullBalance>(balance('/full_balance/')).pipe(tap<WireFullBalance>(expecting(recordOf({})))),
  /** Everything by where it is; copied bots stand among the others. */
  getBalancesFull: () =>
    authorized
      .get<WireHoldings>(balance(BALANCE_SERVICE_PATHS.holdings), { merge_order_group: true })
      .pipe(tap<WireHoldings>(expecting(recordOf({})))),
  /** Everything by account and coin. */
  getBalancesCoins: () =>
    authorized
      .get<WireCoinHoldings>(balance(BALANCE_SERVICE_PATHS.coinHoldings))
      .pipe(tap<WireCoinHoldings>(expecting(recordOf({})))),
  /** One page of a place that holds more than the overview tells. */
  getBalancesFullDetail: (type: string, pageToken = '0') =>
    authorized
      .get(balance(BALANCE_SERVICE_PATHS.holdingPage), { type, page_token: pageToken, merge_order_group: true })
      .pipe(map(readHoldingPage)),
  getBalancesStat: () => authorized.get<WireBalanceStat>(balance('/balance_stat/')),
  getBalancesHistory: (days: AssetBalancePeriod) =>
    authorized.get<{ items: WireBalancePoint[] }>(balance(BALANCE_SERVICE_PATHS.history), { period: days }),

  /** What the exchange gave to the user, of one kind: all of it at once. */
  getGrants: (payment_type: string, { cloudKeyId, market }: ExchangeApiKey) =>
    authorized
      .get(balance(BALANCE_SERVICE_PATHS.grants), { market, apiKey: cloudKeyId, payment_type })
      .pipe(map((answer) => expecting(readGrants)(answer).list)),

  /** Moves coins between the spot and the futures account. An id of its own keeps each transfer single. */
  futureTransferObservable: (coin: string, amount: string, direction: FutureTransferDirection): Observable<unknown> =>
    authorized.post(balance(BALANCE_SERVICE_PATHS.transfer), {
      amount,
      client_transfer_id: random32String(),
      coin,
      direction,
    }),

  queryQuotaRules: (site: string, version = 0) =>
    authorized.get<WireQuotaRule[]>(wallet('quotaRules'), { site, version }),
  /** US dollars that were withdrawn in the running period. */
  queryWithdrawLimitUsed: () => authorized.get<{ used: string }>(wallet('usedQuota')),

  /** While it waits for its review. */
  withdrawCancel: (id: string, { cloudKeyId, market }: ExchangeApiKey) =>
    authorized.post(wallet('cancelWithdrawal'), { id, cloudKeyId, market }),
  /** Whether the exchange knows an address, with its memo behind a "_", and which of its wallets takes what comes there. */
  getAddressInfo: (address: string) =>
    authorized.get(wallet('addressInfo'), { address }).pipe(map(expecting(readAddressInfo))),

  getWhiteListStatus: () => authorized.get(wallet('whitelist')).pipe(map(expecting(readWhitelistStatus))),
  setWhiteListStatus: (status: WhiteListStatus, codes: VerificationCodes) =>
    authorized
      .post(wallet('whitelist'), { whitelist_status: status, ...codes })
      .pipe(map(expecting(readWhitelistStatus))),

  getAddressBookItems: () => readAddresses(),
  getAddressBookWithCoin: (coin: string) => readAddresses({ coin }),
  /** With codes it joins the whitelist at once. */
  addAddressBookItem: (address: NewAddress, codes?: VerificationCodes) =>
    authorized.post<WireSavedAddress>(wallet('addresses'), codes ? { ...address, whitelist: true, ...codes } : address),
  modifyAddressBookItemWhiteListStatus: (
    change: { address_id: string; action: 'add' | 'remove' } & VerificationCodes,
  ) => authorized.post(wallet('addressChanges'), change),
  deleteAddressBookItem: (change: { address_id: string; action: 'delete' }) =>
    authorized.post(wallet('addressChanges'), change),
  modifyAddressBookItemTag: (address_id: string, tag: string) =>
    authorized.post(wallet('addressChanges'), { address_id, action: 'rename', tag }),
};
