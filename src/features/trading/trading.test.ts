/*
 * Tests the checks that come before trading: the daily silence of the reminder, the missing step
 * of the identity check, and what a user without the needed level gets to see. Storage, clock,
 * store and navigation are replaced by spies, so each case sets its own circumstances.
 */
import { firstValueFrom, type Observable, of } from 'rxjs';
import type { AccountInfo } from '@/core/account/accountInfo';
import * as gates from '@/core/account/kycGates';
import { $st } from '@/core/i18n/translate';
import * as navigation from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { AppState, type RootState } from '@/core/store/AppState';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { missingKycLevel } from './accountGuides';
import { CreateOrderPrepare } from './CreateOrderPrepare';
import { isSilentToday } from './factorReminder';

jest.mock('@/ui/alerts/NormalAlert', () => ({ NormalAlert: jest.fn() }));

// Puts the spied functions back, so that the fixed clock of one test doesn't reach the next.
afterEach(() => jest.restoreAllMocks());

/**
 * Milliseconds since the epoch as a string, the form in which the time is stored.
 */
const at = (time: string): string => String(Date.parse(time));

// The times lie at the first and last second of 30 December in UTC and just outside them. A later
// day doesn't silence the reminder either, and text that isn't a number counts as nothing stored.
test.each([
  ['0', false],
  ['nonsense', false],
  [at('2026-12-30T00:00:00Z'), true],
  [at('2026-12-30T23:59:59Z'), true],
  [at('2026-12-29T23:59:59Z'), false],
  [at('2026-12-31T00:00:00Z'), false],
])('what was stored as %s keeps the reminder away on 30 December: %s', async (stored, expected) => {
  jest.spyOn(LocalStorageManager, 'get').mockReturnValue(of(stored));
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-12-30T12:00:00Z'));
  expect(await firstValueFrom(isSilentToday())).toBe(expected);
});

const passed = (level: number, result: 'PASSED' | 'REVIEWING' | 'FAILED' = 'PASSED') => ({ level, result });

// The first two rows have equal content but different answers: only the `UNKNOWN_KYC` object
// itself means that nothing is known, while a copy means that no level was passed. A failed level
// is still lacking; one under review isn't.
test.each<[AccountInfo['kycData'], 1 | 2 | undefined]>([
  [UNKNOWN_KYC, undefined],
  [{ ...UNKNOWN_KYC }, 1],
  [{ ...UNKNOWN_KYC, kycInfo: { levelInfo: [passed(1)] } }, 2],
  [{ ...UNKNOWN_KYC, kycInfo: { levelInfo: [passed(1, 'FAILED')] } }, 1],
  [{ ...UNKNOWN_KYC, kycInfo: { levelInfo: [passed(1), passed(2, 'REVIEWING')] } }, undefined],
])('of the identity check %j lacks step %p', (kycData, step) => {
  expect(missingKycLevel({ userId: 'ann', kycData })).toBe(step);
  // Without a user id no step is reported, whatever the data says.
  expect(missingKycLevel({ kycData })).toBeUndefined();
});

// The steps build on each other: the number of alerts runs through the whole test, and each new
// state replaces the one before.
test('only a user who is known to lack the level is asked to verify themselves', async () => {
  jest.mocked(NormalAlert).mockReturnValue(of('left'));
  const state = (kycData = UNKNOWN_KYC) => ({ accountInfo: { kycData } }) as RootState;
  const store = jest.spyOn(AppState, 'getState').mockReturnValue(state());
  // Stands in for the answer whether the user may trade, independently of the identity data in the
  // store.
  const level: jest.SpyInstance<Observable<boolean>> = jest.spyOn(gates, 'whenTradeEnabledIsKnown');
  level.mockReturnValue(of(true));
  expect(await firstValueFrom(CreateOrderPrepare())).toBe(true);
  expect(NormalAlert).not.toHaveBeenCalled();
  // From here on trading isn't enabled, so each call must answer false or guide the user,
  // depending on the state of the check.
  level.mockReturnValue(of(false));
  expect(await firstValueFrom(CreateOrderPrepare())).toBe(false);
  expect(NormalAlert).toHaveBeenLastCalledWith(expect.objectContaining({ content: $st('KYC_level_not_enough') }));
  // A user who has handed in everything is told to wait.
  store.mockReturnValue(state({ ...UNKNOWN_KYC, kycInfo: { levelInfo: [passed(2, 'REVIEWING')] } }));
  await firstValueFrom(CreateOrderPrepare());
  expect(NormalAlert).toHaveBeenLastCalledWith(expect.objectContaining({ content: $st('KYC_level_reviewing') }));
  // A user who was refused isn't asked to begin: the page of the check says why.
  const opened = jest.spyOn(navigation, 'navigate').mockReturnValue();
  store.mockReturnValue(state({ ...UNKNOWN_KYC, kycInfo: { levelInfo: [passed(2, 'FAILED')] } }));
  await firstValueFrom(CreateOrderPrepare());
  expect(opened).toHaveBeenCalledWith(MainRouterName.KycResultPage, { autoStart: true });
  // Still the two alerts from before: the refused user was sent to the result page without a
  // third.
  expect(NormalAlert).toHaveBeenCalledTimes(2);
});
