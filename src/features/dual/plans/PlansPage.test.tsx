/*
 * Opens the page with a stored permission while the service lists two plans but fails to answer
 * about the permission. What appears therefore depends on the stored permission and on whose it
 * is.
 */
import { screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import { DualCoinType, type WireDualPreProduct } from '@/lib/earn/wireDual';
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { listIds } from '@/ui/lists/testIds';
import { openPage } from '@/ui/testing';
import { dualPlanIds } from '../testIds';
import PlansPage from './PlansPage';

const plan = (product_id: string, enabled: boolean): WireDualPreProduct => ({
  ...{ product_id, enabled, title: product_id, description: '', base: 'BTC', currency: 'USDT' },
  ...{ dual_type: DualCoinType.base, base_min: '1', currency_min: '1' },
});
/**
 * Ann is always the one signed in; userId says to whom the stored permission belongs.
 */
const open = (userId: string, status: DualCoinMgrPermission) =>
  openPage(PlansPage, {}, { accountInfo: { userId: 'ann' }, dualPermission: { userId, status } });
const { ACCEPTED, REVIEWING } = DualCoinMgrPermission;

beforeEach(() => {
  // One plan that takes money and one that doesn't, so that both sections have something to show.
  jest.spyOn(DualCoinMgrAPI, 'queryProducts').mockReturnValue(of([plan('new', true), plan('old', false)]));
  jest.spyOn(DualCoinMgrAPI, 'getPermissionType').mockReturnValue(throwError(() => new Error('offline')));
});

it('shows plans to whoever may have them, and the way to the exam to others', async () => {
  open('ann', ACCEPTED);
  expect(await screen.findByTestId(dualPlanIds.plan('new'))).toBeTruthy();
  expect(screen.getByText('Plans that take no more money')).toBeTruthy();
  // The first page has to go before the second opens, or its plans would still be found below.
  screen.unmount();

  open('ann', REVIEWING);
  expect(await screen.findByText('About the exam')).toBeTruthy();
  expect(screen.queryByTestId(dualPlanIds.plan('new'))).toBeNull();
});

it('takes nothing from the user before, and offers to ask again when nobody answers', async () => {
  // Ben's permission doesn't count for Ann, and asking for hers fails. Nothing is known then, so
  // the page shows neither the plans nor the exam but a way to retry.
  open('ben', ACCEPTED);
  expect(await screen.findByTestId(listIds.retry)).toBeTruthy();
  expect(screen.queryByTestId(dualPlanIds.plan('new'))).toBeNull();
});
