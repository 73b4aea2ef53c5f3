/*
 * Joins the separate groups of trade calls into one object for one user's key. Some groups are
 * plain objects shared by all trade APIs; others are functions that are called with the key and so
 * belong to this user. The groups are spread one after another, so when two have a method of the
 * same name, the later one wins, also over the methods written out here. The public instance is
 * built as soon as the module loads, with an empty key id.
 */
import type { Observable } from 'rxjs';
import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { ExchangeID } from '../wireExchangeIds';
import { arbitrage } from './arbitrage';
import { botAdvice } from './botAdvice';
import { botLists } from './botLists';
import { botOperations, type CloseOptions } from './botOperations';
import { botOrders } from './botOrders';
import { botPool } from './botPool';
import { botTransfers } from './botTransfers';
import { copyTradeOrders, isCopy } from './copyTradeOrders';
import { copyTradeReads } from './copyTradeReads';
import { createOrder } from './createOrder';
import { dayFigures } from './dayFigures';
import type { ExchangeApiKey } from './ExchangeApiKey';
import { gridChecks } from './gridChecks';
import { gridOperations } from './gridOperations';
import { loans } from './loans';
import { marketCalls } from './marketCalls';
import { martingaleRounds } from './martingaleRounds';
import { oneStepOrders } from './oneStepOrders';
import type { CreateOrderRequest } from './orderRequest';
import { purchases } from './purchases';
import { rebalanceOperations } from './rebalanceOperations';
import { savedParams } from './savedParams';
import { singleKindOperations } from './singleKindOperations';
import { spotOrders } from './spotOrders';
import { strategyBalances } from './strategyBalances';
import { walletCalls } from './walletCalls';

/**
 * Every call to the exchange's order and bot services. Nothing is sent before a subscription. A change is sent once,
 * however often its stream is subscribed: to repeat it, call again.
 */
export const createTradeAPI = (key: ExchangeApiKey) => ({
  getInnerApiKeyInfo: () => key,
  createOrderObservable: (request: CreateOrderRequest) => createOrder(key, request),
  /** Stops a bot or cancels an order, and answers its id. */
  cancelOrderObservable(order: ExchangeOrder, options?: CloseOptions): Observable<string> {
    // The mere presence of the property decides, whatever its value. Such an order leaves here,
    // before the copy check and the general stop of a bot, and `options` don't reach it.
    if ('exchangeCustomOrder' in order) return spotOrders.cancelCustomOrder(order);
    if (isCopy(order)) return copyTradeOrders(key).closeCopy(order, options);
    // What is left is stopped by its id and type alone; the rest of the order isn't passed on.
    return botOperations.cancelStrategyOrder(order.id, order.orderType, options);
  },
  ...spotOrders,
  ...oneStepOrders,
  ...purchases(key),
  ...botLists(key),
  ...botOperations,
  ...botOrders,
  ...botTransfers,
  ...dayFigures,
  ...gridOperations,
  ...gridChecks,
  ...singleKindOperations,
  ...arbitrage,
  ...martingaleRounds,
  ...rebalanceOperations,
  ...botAdvice,
  ...botPool,
  ...marketCalls(key),
  ...savedParams,
  ...loans,
  ...copyTradeReads,
  ...copyTradeOrders(key),
  ...strategyBalances,
  ...walletCalls(key),
});

/**
 * Derived from the object, so a method added to a group appears here by itself.
 */
export type TradeAPI = ReturnType<typeof createTradeAPI>;

/** A trade API without a user, for public data. */
export const publicTradeAPI: TradeAPI = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
