/*
 * Checks how useRemainingQuotas turns an answer of the account service into amounts by check type.
 * The service call is replaced, so each row of the table supplies the answer, and a small
 * component prints the result as text for the assertions.
 */
import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { of, throwError } from 'rxjs';
import { useRemainingQuotas } from '@/core/account/withdrawalQuota';
import { AccountService } from '@/lib/account/AccountService';
import { openPage } from '@/ui/testing';

const ask = jest.spyOn(AccountService, 'getDwRemainQuotas');
const limit = { checkType: 'WITHDRAWAL_ROLLING_QUOTA_CHECK', quota: 5 };

function Quotas() {
  const { data, failure } = useRemainingQuotas('CIRCLE', 'withdraw');
  return <Text>{failure ? 'failed' : JSON.stringify(data)}</Text>;
}

// A quota of 5 is told as the text "5", and -20 is raised to "0".
test.each([
  ['with a limit', of({ details: [limit] }), '{"WITHDRAWAL_ROLLING_QUOTA_CHECK":"5"}'],
  [
    'with less than nothing left',
    of({ details: [{ ...limit, quota: '-20' }] }),
    '{"WITHDRAWAL_ROLLING_QUOTA_CHECK":"0"}',
  ],
  ['without a list', of({}), '{}'],
  ['without data', of(undefined), '{}'],
  ['that is a refusal', throwError(() => ({ code: -1, message: '' })), 'failed'],
])('an answer %s tells what can still be withdrawn', (_, answer, told) => {
  ask.mockReturnValue(answer);
  openPage(Quotas, {}, { accountInfo: { userId: 'ann' } });
  expect(screen.getByText(told)).toBeTruthy();
});
