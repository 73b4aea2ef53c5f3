/*
 * Checks how names become icon addresses, comparing only the end because the host comes from the
 * configuration.
 */
import { getFullNameIconUri, IconManager } from './IconManager';

// In the third row each special character becomes its own underscore, so the bracket and space
// after b give two.
test.each([
  [IconManager.getCoinIconUri('BTC.SWAP'), '/coin/btc_3x.png'],
  [getFullNameIconUri('BTC.SWAP'), '/coin/btc_swap_3x.png'],
  [IconManager.getCoinIconUri('A[b] c/d?e%f#g=h\\i+j'), '/coin/a_b__c_d_e_f_g_h_i_j_3x.png'],
  [IconManager.getMarketIconUri('Vuruduz.2'), '/exchange/vuruduz_2_3x.png'],
])('%s ends in %s', (address, end) => expect(address.endsWith(end)).toBe(true));

test('nothing has no address, so that the default coin is shown', () => {
  expect([IconManager.getMarketIconUri(''), IconManager.getCoinIconUri(undefined)]).toEqual(['', '']);
});
