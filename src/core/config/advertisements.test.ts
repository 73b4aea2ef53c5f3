/*
 * Checks how an advertisement is put together from its own entry and the one it extends, and what
 * is left when that other entry or the whole configuration is absent.
 */
import { advertisementOf } from './advertisements';

const advertisements = {
  base: {
    image: 'base.png',
    imageStyle: { width: 100, height: 50 },
    displayRules: { platform: ['ios', 'android'], kycLevel: 1 },
  },
  ach_result: { extends: 'base', imageStyle: { height: 70 }, displayRules: { platform: ['web'] } },
  kyc_result: { extends: 'nobody' },
  debit_result: { extends: 'nobody', image: 'own.png' },
};

test('an advertisement tells only how it differs from another one', () => {
  // Lists merge by place: 'web' replaces 'ios' in the first, while 'android' stays in the second.
  expect(advertisementOf(advertisements, 'ach_result')).toEqual({
    image: 'base.png',
    imageStyle: { width: 100, height: 70 },
    displayRules: { platform: ['web', 'android'], kycLevel: 1 },
  });
});

// An entry that extends a missing one counts only if it has fields of its own.
test.each([
  ['kyc_result', undefined],
  ['debit_result', { image: 'own.png' }],
  ['somewhere else', undefined],
])('without the other one %s is %j', (key, expected) => {
  expect(advertisementOf(advertisements, key)).toEqual(expected);
});

test('a configuration without advertisements has none', () => {
  expect(advertisementOf(undefined, 'kyc_result')).toBeUndefined();
});
