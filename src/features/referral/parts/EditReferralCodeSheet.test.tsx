/*
 * Checks the discount shown to a user who already has an inviter. Passing an `inviteCode` opens
 * the sheet for bound codes, which asks the mocked service for the ratio.
 */
import { screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { openPage } from '@/ui/testing';
import { referralIds } from '../testIds';
import { EditReferralCodeSheet } from './EditReferralCodeSheet';

jest.mock('@/core/account/referrals', () => ({ zorvikReferralCodeRatioObservable: jest.fn() }));

// A ratio of 0 is a real answer and reads "0%"; only a missing one reads "--".
it.each([
  [{ ratio: 0.2 }, '20%'],
  [{ ratio: 0 }, '0%'],
  [{}, '--'],
])("the code of a user's inviter, of which the service says %j, brings %s", (answer, discount) => {
  jest.mocked(zorvikReferralCodeRatioObservable).mockReturnValue(of(answer));
  openPage(() => <EditReferralCodeSheet inviteCode="ANN123" onClose={() => {}} />);
  expect(screen.getByTestId(referralIds.discount)).toHaveTextContent(new RegExp(`${discount}$`));
});
