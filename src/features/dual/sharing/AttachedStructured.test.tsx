/*
 * Checks where a press on an attached investment leads, depending on whether someone is signed in.
 * Each case opens a small stack with the post on it, presses the post, and compares both the route
 * and the number of product requests.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { NEVER } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { DCMV2 } from '@/lib/earn/dualCalls';
import { getContentPostStructuredOrderParams } from '@/lib/earn/structuredPost';
import { DualCoinType, DualInvestTag } from '@/lib/earn/wireDual';
import { openStack } from '@/ui/testing';
import { dualShareIds } from '../testIds';
import AttachedStructured from './AttachedStructured';

/**
 * Read as milliseconds, this end time lies in the year 2096, so the product hasn't ended when the
 * test runs.
 */
const attached = getContentPostStructuredOrderParams({
  client_dual_id: 'dual7',
  ...{ base: 'BTC', quote: 'USD', currency: 'USDT', strike: '95000', expire_time: 4_000_000_000_000 },
  ...{ invest_tag: DualInvestTag.dualCoin, dual_type: DualCoinType.base },
});
const Post = () => <AttachedStructured attached={attached} />;

test.each([
  ['a visitor to the sign-in', undefined, 'SignUp', 0],
  ['a user to the product', 'ann', 'KolPage', 1],
])('an investment in a post leads %s', async (_, userId, route, requests) => {
  // The request never answers, which holds the signed-in user on KolPage. Clearing the mock keeps
  // calls of an earlier case out of the count.
  const products = jest.spyOn(DCMV2, 'queryProductsV2').mockClear().mockReturnValue(NEVER);
  openStack({ KolPage: Post, SignUp: () => null }, { accountInfo: { userId } });
  act(() => navigate('KolPage', { kolUserId: 'bea' }));
  fireEvent.press(await screen.findByTestId(dualShareIds.posted));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));
  // The signed-in case starts on the expected route, so only this count shows that the press had
  // an effect.
  expect(products).toHaveBeenCalledTimes(requests);
});
