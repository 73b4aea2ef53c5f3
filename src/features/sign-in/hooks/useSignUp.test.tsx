/*
 * Checks which facts `useSignUp` reports on submitting, depending on the region of the IP address.
 * The session is mocked, so the test calls the callbacks given to `run` by itself.
 */
import { useEffect } from 'react';
import { useAccountSession } from '@/features/verification';
import { openPage } from '@/ui/testing';
import { report } from '../report';
import { useSignUp } from './useSignUp';

jest.mock('../report', () => ({ report: jest.fn() }));
jest.mock('@/features/verification', () => ({
  ...jest.requireActual('@/features/verification'),
  useAccountSession: jest.fn(),
}));

const ignore = () => {};

function Page() {
  const { byName } = useSignUp({ onRefused: ignore, onAccountExists: ignore });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the user signs up once
  useEffect(() => byName('ann@zorvik.test', 'email'), []);
  return null;
}

// Only NY is in the suspended list below, so TX must add no address fields.
test.each([
  ['NY', { ip_limited: '1.2.3.4', ip_limited_state: 'NY' }],
  ['TX', {}],
])('a sign-up from %s is reported with its address only if the exchange isn’t offered there', (region_code, values) => {
  const run = jest.fn();
  jest.mocked(useAccountSession).mockReturnValue({ run } as never);
  openPage(Page, undefined, {
    ipLocale: { data: { ip: '1.2.3.4', country_code: 'US', region_code } },
    ipLimits: { suspended: [{ country: 'US', regions: [{ code: 'NY', name: 'New York' }] }] },
  });
  // Stands for the user's choice of a password with the referral code ANN, which triggers the
  // report.
  run.mock.lastCall[0].onNewPassword('ANN');
  const facts = { app_enter_from: 'unknown', referral_code: 'ANN', ...values };
  expect(report).toHaveBeenLastCalledWith('account_register_submit', facts);
});
