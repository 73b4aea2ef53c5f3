/*
 * Checks the age rule for wire deposits and how a way's state follows from its channels, with the
 * clock stopped in June 2025.
 */
import { canDepositWire, getPayMethodStatus, isWireForUser, LIMIT_WIRE_TIME } from './dollarChannels';

const born = (dob: string) => ({ userInfo: { dob } });

describe('ways for dollars', () => {
  beforeEach(() => jest.useFakeTimers({ now: new Date(2025, 5, 1) }));
  afterEach(() => jest.useRealTimers());

  // Only years count: 2025 - 1960 is 65, which is already too old although the birthday is in
  // December, while 2025 - 1961 is 64.
  it.each([
    [undefined, true],
    [born('1960-12-31'), false],
    [born('1961-12-31'), true],
    [born('not told'), true],
  ])('a wire by somebody who is known as %j: %s', (kycInfo, may) => {
    expect(canDepositWire(kycInfo)).toBe(may);
  });

  it('the age counts for accounts made after the rule only', () => {
    const kycData = {
      kycLevel: 2,
      isNewRule: false,
      isNewUser: false,
      isOpenRegion: true,
      kycInfo: born('1950-01-01'),
    };
    // An account made exactly at the limit is still exempt; one millisecond later, the age of 75
    // decides.
    const may = [undefined, LIMIT_WIRE_TIME, LIMIT_WIRE_TIME + 1].map((createTime) =>
      isWireForUser({ createTime, kycData }),
    );
    expect(may).toEqual([true, true, false]);
  });

  it('a way to pay is open as long as one of its channels is, and never when none is known', () => {
    const states = { 'CIRCLE-ACH': { deposit: 'MAINTAIN' }, 'CHECKOUT-ACH': { deposit: 'OPEN' } } as const;
    expect(getPayMethodStatus('ACH', states, 'deposit')).toBe('OPEN');
    // Neither channel tells a state for `withdraw`, and an unknown state isn't open.
    expect(getPayMethodStatus('ACH', states, 'withdraw')).toBe('CLOSE');
    expect(getPayMethodStatus('WIRE', states, 'deposit')).toBe('CLOSE');
  });
});
