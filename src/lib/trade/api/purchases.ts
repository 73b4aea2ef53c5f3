import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { taken } from '@/lib/common/envelope';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, expectingList, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { ONE_STEP_PATHS, PAID_PURCHASE_PATHS, type PurchaseRequest } from '../wireOneStep';
import type { ExchangeApiKey } from './ExchangeApiKey';

const purchasesUrl = (): string => hosts().walletApiHost + ONE_STEP_PATHS.purchases;
const paidUrl = (path: keyof typeof PAID_PURCHASE_PATHS): string =>
  hosts().balanceApiHostV2 + PAID_PURCHASE_PATHS[path];

const readPlaced = recordOf({ order_id: text }, 'order_id');
const placed = (answer: unknown): string => expecting(readPlaced)(answer).order_id;

const readPurchase = recordOf(
  {
    order_id: text,
    buy_coin: text,
    buy_amount: text,
    fiat_amount: text,
    channel: text,
    /** A `TBuyCryptoOrderStatus`, or a further status of payments from linked bank accounts. */
    status: text,
    fail_reason: text,
    create_time: number,
    update_time: number,
    withdrawable_time: number,
    account_number: text,
  },
  'order_id',
  'buy_coin',
  'status',
);
/** A purchase for US dollars, whatever the way of payment. */
export type BuyCryptoOrderRecord = ReadBy<typeof readPurchase>;
/** Reads a list of purchases, or the single purchase that was asked for. */
function purchasesOf(answer: unknown): BuyCryptoOrderRecord[] {
  const purchase = readPurchase(answer);
  return purchase ? [purchase] : expectingList(readPurchase, 'records')(answer);
}

const readState = recordOf({ status: text, coin: text, amount: text, message: text }, 'status');

const askForPurchases = (query?: object): Observable<BuyCryptoOrderRecord[]> =>
  ObservableUtils.getWithTradeAuthV3(purchasesUrl(), undefined, query).pipe(map(purchasesOf));

/** Purchases of coins for US dollars. */
export const purchases = ({ market: exchange, cloudKeyId: key_id }: ExchangeApiKey) => ({
  /** Settings of the service for purchases. The answer isn't checked. */
  getBuyCryptoConfig: (): Observable<unknown> =>
    ObservableUtils.getV2(hosts().walletApiHost + ONE_STEP_PATHS.purchaseConfig),

  /**
   * Buys a coin and pays from the balance. Answers the purchase's id, empty if the service has accepted the purchase
   * without naming it: the outcome comes later.
   */
  buyCrypto: (request: Omit<PurchaseRequest, 'fiat_currency'>): Observable<string> =>
    Network.post({
      url: purchasesUrl(),
      data: { ...request, fiat_currency: 'USD' },
      authType: AuthType.Spot,
      needProcessResp: false,
    }).pipe(
      map((answer) => text(taken(answer, purchasesUrl(), 'order_id').order_id) ?? ''),
      tellLostOutcome(),
    ),

  getBuyCryptoOrderStatus: (order_id: string): Observable<BuyCryptoOrderRecord[]> => askForPurchases({ order_id }),

  /** The user's purchases, newest first. */
  getBuyCryptoOrderHistory: (): Observable<BuyCryptoOrderRecord[]> => askForPurchases(),

  /** Names the coin that a payment from a bank or card is for. The coin is bought when the dollars have arrived. */
  fiatBuyCrypto: (purchase: { deposit_order_id: string; coin: string; channel?: 'checkout' }): Observable<string> =>
    Network.post({
      url: paidUrl('register'),
      data: { ...purchase, key_id, exchange },
      authType: AuthType.AccessAndSpot,
    }).pipe(map(placed), tellLostOutcome()),

  getFiatBuyCryptoStatus: (order_id: string): Observable<ReadBy<typeof readState>> =>
    Network.get({ url: paidUrl('state') + order_id, authType: AuthType.AccessAndSpot }).pipe(map(expecting(readState))),
});
