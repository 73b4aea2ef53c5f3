/*
 * Checks the dollar price of a coin and how many requests it takes to find it.
 */
import { lastValueFrom, toArray } from 'rxjs';
import { installTestDependency, TestServer } from '@/lib/common/testing';
import { getUSDFiatValue } from './usdValue';

// USDC needs no request because its name contains "USD". Others are asked for against USD first,
// then against USDT if that gives no price.
test.each<[coin: string, fiatByQuote: Record<string, number>, values: number[], requests: number]>([
  ['USDC', {}, [1], 0],
  ['BTC', { USD: 64_000, USDT: 63_900 }, [64_000], 1],
  ['SUI', { USDT: 1.2 }, [1.2], 2],
  // With a price of 1 a user could withdraw a wrong amount.
  ['DEAD', {}, [], 2],
])('what a %s costs, told %o', async (coin, fiatByQuote, values, requests) => {
  installTestDependency();
  const server = new TestServer(({ data }) => {
    const { mbq } = JSON.parse(data);
    const fiat = fiatByQuote[mbq[0].quote];
    return { body: { code: 0, data: fiat ? [{ ...mbq[0], price: fiat, fiat }] : [] } };
  });
  // `toArray` turns a stream without values into an empty list, where `lastValueFrom` alone would
  // reject.
  expect(await lastValueFrom(getUSDFiatValue(coin).pipe(toArray()))).toEqual(values);
  expect(server.requests).toHaveLength(requests);
});
