/*
 * Checks that the sheet leaves out a way that isn't offered and reports the type of the one
 * pressed.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { verificationIds } from '../testIds';
import { SignInAuthChooseView } from './SignInAuthChooseView';

test('only what is offered can be chosen, and the choice is told', () => {
  const onSetVerifyType = jest.fn();
  render(<SignInAuthChooseView smsAuth onSetVerifyType={onSetVerifyType} />);
  // No googleAuth was passed, and a missing flag counts as not offered.
  expect(screen.queryByTestId(verificationIds.factor('otp'))).toBeNull();
  fireEvent.press(screen.getByTestId(verificationIds.factor('sms')));
  expect(onSetVerifyType).toHaveBeenCalledWith('sms_code');
});
