/*
 * Checks which message the search page gives when it has nothing to list, and that the button to
 * reset filters appears only when the filters are the reason.
 */
import { screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DUAL_REFUSALS, DualCoinType } from '@/lib/earn/wireDual';
import { openPage } from '@/ui/testing';
import { dualIds } from '../testIds';
import DualCoinFMSearchPage from './DualCoinFMSearchPage';

const group = { title: 'BTC', base: 'BTC', quote: 'USDT', dual_type: DualCoinType.base };
/**
 * The strike of 95000 lies below the minStrike of 99000 with which the page opens, so the list has
 * a product but the filters leave none.
 */
const product = { product_id: 'a', strike: '95000', expire_time: 4_000_000_000_000 } as DualProduct;
/**
 * The error is made on subscription, so the page receives it as a failed answer and the call
 * itself doesn't throw.
 */
const refused = (code: number) => throwError(() => ({ code, message: '', serverMessage: '', path: '' }));

test.each([
  ['that there are no products', refused(DUAL_REFUSALS.noProduct), /no products right now/, false],
  ['that products are being worked on', refused(DUAL_REFUSALS.maintenance), /working on these products/, false],
  ['how to reset filters that no product fits', of([product]), /No product fits/, true],
])('the search tells %s', async (_, answer, text, canReset) => {
  // Replaced before the page opens, because the query starts when the page is mounted.
  const query = jest.spyOn(DCMV2, 'queryProductsV2').mockReturnValue(answer);
  openPage(
    DualCoinFMSearchPage,
    { groupInfo: group, title: 'BTC', minStrike: '99000' },
    { accountInfo: { userId: 'ann' } },
  );
  expect(await screen.findByText(text)).toBeTruthy();
  expect(screen.queryByTestId(dualIds.reset) !== null).toBe(canReset);
  // A group without a currency is one in USDT.
  expect(query).toHaveBeenLastCalledWith(expect.objectContaining({ currency: 'USDT' }));
});
