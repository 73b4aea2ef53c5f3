import { map, type Observable, tap } from 'rxjs';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { AuthType } from '../common/authHeaders';
import { random32String } from '../common/crypto';
import { hosts } from '../common/dependency';
import { Network } from '../common/Network';
import { expecting, expectingList, flag, number, oneOf, type ReadBy, recordOf, text } from '../common/readers';
import { authorized } from '../trade/api/calls';
import type { ExchangeApiKey } from '../trade/api/ExchangeApiKey';
import { BALANCE_SERVICE_PATHS, WALLET_SERVICE_PATHS } from '../trade/wirePaths';
import { readHoldingPage } from './holdings';
import type { WireBalancePoint, WireBalanceStat, WireFullBalance, WireQuotaRule, WireSavedAddress } from './wire';
import type { WireCoinHoldings, WireHoldings } from './wireHoldings';

/** Lengths of a balance history, in days. */
export const AssetBalancePeriod = { day: 1, week: 7, month: 30, season: 90, half_year: 180, year: 365 } as const;
export type AssetBalancePeriod = (typeof AssetBalancePeriod)[keyof typeof AssetBalancePeriod];

/** Codes by which the user confirms a change, with the ids of the messages that brought them. */
export type VerificationCodes = Readonly<Record<string, string>>;

export interface NewAddress {
  coin: string;
  /** Code of the coin on its chain, such as "USDTERC20". */
  code: string;
  address: string;
  tag: string;
  chain?: string;
  memo?: string;
}

export type FutureTransferDirection = 'SPOT_TO_FUTURE' | 'FUTURE_TO_SPOT';

const balance = (path: string): string => hosts().balanceApiHost + path;
const wallet = (path: keyof typeof WALLET_SERVICE_PATHS): string => hosts().walletApiHost + WALLET_SERVICE_PATHS[path];

/** Holdings without their total are unreadable. They must fail here: they are then asked for again, and never stored. */
const expectTotal = expecting(recordOf({ total_in_usdt: text }, 'total_in_usdt'));

const readGrant = recordOf({ coin: text, amount: text, status: text, create_time: number }, 'coin', 'create_time');

const readSavedAddress = recordOf(
  { address_id: text, coin: text, chain: text, address: text, memo: text, tag: text, whitelist: flag },
  'address_id',
  'coin',
  'address',
);
/** A withdrawal address that the user has saved. `tag` is the user's own name for it. */
export type SavedAddress = ReadBy<typeof readSavedAddress>;

const readWhitelistStatus = recordOf({ whitelist_status: oneOf(Object.values(WhiteListStatus)) }, 'whitelist_status');

const readAddresses = (query?: { coin: string }): Observable<SavedAddress[]> =>
  authorized.get(wallet('addresses'), query).pipe(map(expectingList(readSavedAddress, 'address')));

const readAddressInfo = recordOf({ exists: flag, wallet_type: text }, 'exists');

/** Balances and withdrawal settings of the signed-in user, at the balance and wallet services. */
export const AssetAPILib = {
  fetchFullBalance: () =>
    authorized.get<WireFullBalance>(balance('/full_balance/')).pipe(tap<WireFullBalance>(expecting(recordOf({})))),
  /** The user's holdings, grouped by place. Copied bots are listed among the others. */
  getBalancesFull: () =>
    Network.get<WireHoldings>({
      url: balance(BALANCE_SERVICE_PATHS.holdings),
      data: { merge_order_group: true },
      authType: AuthType.FullToken,
    }).pipe(tap<WireHoldings>(expectTotal)),
  /** The user's holdings by account and coin. */
  getBalancesCoins: () =>
    authorized
      .get<WireCoinHoldings>(balance(BALANCE_SERVICE_PATHS.coinHoldings))
      .pipe(tap<WireCoinHoldings>(expectTotal)),
  /** One page of a place with more holdings than the overview lists. */
  getBalancesFullDetail: (type: string, pageToken = '0') =>
    authorized
      .get(balance(BALANCE_SERVICE_PATHS.holdingPage), { type, page_token: pageToken, merge_order_group: true })
      .pipe(map((page) => readHoldingPage(page, pageToken))),
  getBalancesStat: () => authorized.get<WireBalanceStat>(balance('/balance_stat/')),
  getBalancesHistory: (days: AssetBalancePeriod) =>
    authorized.get<{ items: WireBalancePoint[] }>(balance(BALANCE_SERVICE_PATHS.history), { period: days }),

  /** All gifts of one kind that the exchange gave to the user. */
  getGrants: (payment_type: string, { cloudKeyId, market }: ExchangeApiKey) =>
    authorized
      .get(balance(BALANCE_SERVICE_PATHS.grants), { market, apiKey: cloudKeyId, payment_type })
      .pipe(map(expectingList(readGrant, 'list'))),

  /**
   * Moves coins between the spot and the futures account. Each transfer has an id of its own, so it is carried out only
   * once.
   */
  futureTransferObservable: (coin: string, amount: string, direction: FutureTransferDirection): Observable<unknown> =>
    authorized.post(balance(BALANCE_SERVICE_PATHS.transfer), {
      amount,
      client_transfer_id: random32String(),
      coin,
      direction,
    }),

  queryQuotaRules: (site: string, version = 0) =>
    authorized.get<WireQuotaRule[]>(wallet('quotaRules'), { site, version }),
  /** Amount that the user has withdrawn in the current period, in US dollars. */
  queryWithdrawLimitUsed: () => authorized.get<{ used: string }>(wallet('usedQuota')),

  /** Cancels a withdrawal that still waits for its review. */
  withdrawCancel: (id: string, { cloudKeyId, market }: ExchangeApiKey) =>
    authorized.post(wallet('cancelWithdrawal'), { id, cloudKeyId, market }),
  /**
   * Whether an address belongs to the exchange, and to which of its wallets. A memo follows the address after a "_".
   */
  getAddressInfo: (address: string) =>
    authorized.get(wallet('addressInfo'), { address }).pipe(map(expecting(readAddressInfo))),

  getWhiteListStatus: () => authorized.get(wallet('whitelist')).pipe(map(expecting(readWhitelistStatus))),
  setWhiteListStatus: (status: WhiteListStatus, codes: VerificationCodes) =>
    authorized
      .post(wallet('whitelist'), { whitelist_status: status, ...codes })
      .pipe(map(expecting(readWhitelistStatus))),

  getAddressBookItems: () => readAddresses(),
  getAddressBookWithCoin: (coin: string) => readAddresses({ coin }),
  /** Saves a withdrawal address. With confirmation codes it joins the whitelist at once. */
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
