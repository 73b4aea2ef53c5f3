/*
 * Counts quick taps and, at the tenth, asks a signed-in user for a module id, which must be among
 * `BETA_MODULE_IDS` to join that test. Anyone else is only told to sign in.
 */
import { useRef } from 'react';
import { firstValueFrom } from 'rxjs';
import { BETA_MODULE_IDS, joinBetaTest } from '@/core/account/betaTest';
import { signedInUserId } from '@/core/account/signedInUser';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { SingleInputAlert } from '@/ui/alerts/SingleInputAlert';

const TAPS = 10;
const LONGEST_PAUSE = 1000;

const tell = (title: string, content = '') => firstValueFrom(SingleAlert({ title, content, enterText: 'OK' }));

async function askForModule(): Promise<void> {
  const question = { title: 'Please enter a module id', cancelName: 'Cancel', okName: 'Confirm' };
  const answer = await firstValueFrom(SingleInputAlert(question));
  if (answer === undefined) return;
  const id = answer.trim();
  // Checked again here, as the sign-in may have ended while the dialog was open.
  if (!signedInUserId()) await tell('Please sign in');
  else if (Object.values(BETA_MODULE_IDS).some((known) => known === id)) {
    await joinBetaTest(id);
    await tell('You are a tester now', `You can use the module "${id}" on this device.`);
  } else {
    await tell('Wrong module id');
    // Asks anew after a wrong id; cancelling the dialog ends it.
    await askForModule();
  }
}

/**
 * After ten quick taps, the user can join the test of a part that others don't see yet. The texts for that aren't
 * translated.
 */
export function useTesterTaps(): () => void {
  const taps = useRef({ count: 0, at: 0 });
  return () => {
    const now = Date.now();
    const { count, at } = taps.current;
    // A pause of a second or more starts over at 1, and so does the very first tap, as `at` is 0
    // then.
    taps.current = { count: now - at < LONGEST_PAUSE ? count + 1 : 1, at: now };
    if (taps.current.count < TAPS) return;
    taps.current.count = 0;
    void (signedInUserId() ? askForModule() : tell('Please sign in'));
  };
}
