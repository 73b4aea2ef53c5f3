/*
 * Checks the calls that also serve keys of other exchanges: where a fee is asked for and how it is
 * read, how contract balances are named, and how a refused test order tells whether a key may
 * trade.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { otherExchanges, resolvePermissionResult } from './otherExchanges';
import { installTrader } from './testing';

beforeEach(() => installTrader());

// The answers differ in shape, a list with `maker` as a number or a record with `fee_rate` as
// text, yet both must come out as the text "0.001".
it.each([
  ['zorvik.v2', /publicApiHost\/sapi\/v1\/fee_rate\/\?/, [{ maker: 0.001 }]],
  ['kraken', /TRADE_HOST\/order\/query_grid_fee_rate\?/, { fee_rate: '0.001' }],
])('the fee of a key for %s', async (market, url, data) => {
  const server = new TestServer(() => ({ body: { code: 0, data } }));
  expect(await firstValueFrom(otherExchanges({ market, cloudKeyId: '' }).queryExchangeFeeRate('kraken', 'A/B'))).toBe(
    '0.001',
  );
  expect(server.urlOf()).toMatch(url);
});

it('contracts are named by their coin', async () => {
  new TestServer(() => ({
    body: { code: 0, data: { currencies: { 'BTC.SWAP': { free: '0.00000001', used: '0', total: '0.00000001' } } } },
  }));
  const rows = otherExchanges({ market: 'rozarid', cloudKeyId: '' }).fetchFutureSymbolBalance('BTC.SWAP/USDT');
  const row = { currency: 'BTC.SWAP', currencyAlias: 'BTC', available: '0.00000001' };
  expect(await firstValueFrom(rows)).toEqual([expect.objectContaining(row)]);
});

// For bibox the name is cut off and the rest parsed as JSON, so code 3000 passes and 3001 doesn't.
// A message that matches nothing is thrown on unchanged.
it.each([
  ['kraken', 'ccxt says: Invalid price', true],
  ['kraken', 'Permission denied', false],
  ['bibox', 'bibox {"error":{"code":3000}}', true],
  ['bibox', 'bibox {"error":{"code":3001}}', false],
  ['gate.io', 'gateio {"code":12}', true],
  ['bit-z', 'bitz: Price entry error', true],
])('a key for %s that is answered "%s" may trade: %p', async (market, message, mayTrade) => {
  const answer = firstValueFrom(resolvePermissionResult(market, new Error(message)));
  await (mayTrade ? expect(answer).resolves.toBe(true) : expect(answer).rejects.toThrow(message));
});
