/*
 * Checks that keyLink escapes spaces, &, ? and # in names, but leaves + and @.
 */
import { keyLink } from './authenticatorLink';

test('nothing in the names cuts off the key, and they stay readable', () => {
  expect(keyLink('Zorvik & Co', 'ann+bots@zorvik.test?#1', 'ABC234')).toBe(
    'otpauth://totp/Zorvik%20%26%20Co:ann+bots@zorvik.test%3F%231?secret=ABC234&issuer=Zorvik%20%26%20Co',
  );
});
