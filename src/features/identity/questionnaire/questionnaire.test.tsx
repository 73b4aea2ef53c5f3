/*
 * Checks the gate in front of a withdrawal, through a page with a single button. Three presses
 * meet a failure, the status 'required' and the status 'complete', and only the last may call
 * `withdraw`. The answers are queued one at a time, so the test fails if a press reuses an earlier
 * status.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { IdentityService } from '@/lib/account/IdentityService';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { useQuestionnaireGate } from './useQuestionnaireGate';

const withdraw = jest.fn();

function Page() {
  const whenAllowed = useQuestionnaireGate();
  return <PButton text="Send" onPress={() => whenAllowed(withdraw)} />;
}

const press = async () => {
  const send = await screen.findByText('Send');
  await act(async () => fireEvent.press(send));
};

it('asks at each press, so that one after a failure or an answered questionnaire goes on', async () => {
  const ask = jest.spyOn(IdentityService, 'getQuestionnaireStatus');
  openPage(Page);
  // The error has to end in a toast without blocking the next press.
  ask.mockReturnValueOnce(throwError(() => ({ code: -5, message: 'The wallet sleeps', path: '' })));
  await press();
  expect(screen.getByText('-5: The wallet sleeps')).toBeTruthy();

  ask.mockReturnValueOnce(of('required'));
  await press();
  expect(screen.getByText('A few questions first')).toBeTruthy();
  expect(withdraw).not.toHaveBeenCalled();
  // Closes the sheet without opening the questionnaire, so that the button can be pressed again.
  await act(async () => fireEvent.press(screen.getByText('Not now')));

  ask.mockReturnValueOnce(of('complete'));
  await press();
  expect(withdraw).toHaveBeenCalledTimes(1);
});
