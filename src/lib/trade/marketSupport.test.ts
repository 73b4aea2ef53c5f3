/*
 * Adds and merges market features in the shared table `MARKET_ORDER_SUPPORT_DESC`, then checks
 * what the lookups answer. Both tests add a `kraken` entry, which is deleted after each because
 * adding never replaces a known market.
 */
import {
  addMarketDescInfo,
  checkMarketSupportV2Api,
  getMarkeNameIfSupport,
  getSupportedMarketListWithOrderTypes,
  isBotTradeSupported,
  isTradeSupported,
  MARKET_ORDER_SUPPORT_DESC,
  mergeCloudMarketDescInfo,
  shouldCheckStrategyOrder,
} from './marketSupport';

const OWN = 'zorvik.v2';

afterEach(() => {
  delete MARKET_ORDER_SUPPORT_DESC.kraken;
});

it('tells what other markets support once they are known', () => {
  expect([isTradeSupported('ZORVIK'), isTradeSupported('Kraken')]).toEqual([true, false]);
  addMarketDescInfo('Kraken', { support: ['grid', 'grid_pro'], useCloud: false });
  // This is ignored, as the market is known by now: with an empty `support` the next check would
  // fail.
  addMarketDescInfo('kraken', { support: [], useCloud: true });
  expect([isTradeSupported('Kraken'), isBotTradeSupported('kraken')]).toEqual([true, true]);
  expect([checkMarketSupportV2Api('kraken'), shouldCheckStrategyOrder('kraken')]).toEqual([false, true]);
  expect(getMarkeNameIfSupport(' Kraken ')).toBe('kraken');
  expect(getMarkeNameIfSupport(' Nowhere ')).toBe(' Nowhere ');
  expect(getSupportedMarketListWithOrderTypes(['grid', 'grid_pro'])).toEqual([OWN, OWN, 'kraken', 'kraken']);
});

it('takes over what the cloud service decides, and nothing else', () => {
  addMarketDescInfo('kraken', { support: ['grid'], useCloud: false });
  // Held from before the merge, to show that the entry itself changes. `isV2` isn't among the
  // cloud's fields and is dropped.
  const known = MARKET_ORDER_SUPPORT_DESC.kraken;
  mergeCloudMarketDescInfo({ kraken: { support: ['limit'], isV2: true }, nowhere: { useCloud: true } });
  expect(known).toEqual({ support: ['limit'], useCloud: false });
  expect(isTradeSupported('nowhere')).toBe(false);
});
