/*
 * Checks which background a percentage gets, and which address, link and retry `useShareAddress`
 * gives for the states of the invitation code and the page. `addressWith` sets the answer of the
 * mocked referral hook and then renders the real hook on it.
 */
import { renderHook } from '@testing-library/react-native';
import { useReferral } from '@/core/referral/useReferral';
import { getShareBackgroundType } from './ShareData';
import { useShareAddress } from './useShareAddress';

jest.mock('@/core/referral/useReferral');

// A border belongs to the stronger step: 49.99 still gives `increase1`, 50 gives `increase2`. Zero
// counts as a gain.
it.each([
  [0, 'increase1'],
  [49.99, 'increase1'],
  [50, 'increase2'],
  [100, 'increase3'],
  [230, 'increase3'],
  [-0.01, 'decrease1'],
  [-50, 'decrease2'],
  [-100, 'decrease3'],
  [Number.NaN, undefined],
])('gives a result of %s%% the background %s', (percent, type) => {
  expect(getShareBackgroundType(percent)).toBe(type);
});

const reload = jest.fn();
const code = { data: { code: 'ZV 1', link: 'https://zorvik.test/signup?ref=ZV%201' }, isReloading: false, reload };
const failed = { failure: { message: 'off' }, reload };
const page = { data: 'https://zorvik.test/share/1', reload };

const addressWith = (referral: object, link?: object) => {
  jest.mocked(useReferral).mockReturnValue(referral as never);
  const data = { botName: '', newProfitItems: [], link: link as never };
  return renderHook(() => useShareAddress(data)).result.current;
};

// The code `ZV 1` has a space to show the encoding: the page's address has no `?` yet, so
// `?inviteCode=ZV%201` is added to it.
describe('the QR code', () => {
  it.each([
    ['invites where there is no page', code, undefined, 'https://zorvik.test/signup?ref=ZV%201'],
    ['leads to the page, with the code of its owner', code, page, 'https://zorvik.test/share/1?inviteCode=ZV%201'],
    ['waits for the code', { reload }, page, undefined],
    ['waits for the page', code, { reload }, undefined],
    ['invites when the page could not be read', code, failed, 'https://zorvik.test/signup?ref=ZV%201'],
    ['is never empty', failed, undefined, expect.stringMatching(/^http/)],
  ])('%s', (_, referral, link, address) => {
    expect(addressWith(referral, link).address).toEqual(address);
  });
});

it('sends no link without a code, and asks again for what is missing alone', () => {
  const { link, retry } = addressWith({ ...failed, reload }, page);
  expect(link).toBeUndefined();
  retry?.();
  // Both readings share `reload`. The page has its data and only the code failed, so a single call
  // proves that the page wasn't read again.
  expect(reload).toHaveBeenCalledTimes(1);
  expect(addressWith(code, page).retry).toBeUndefined();
});
