/*
 * Checks in two tables how display rules are judged: single number conditions first, then whole
 * sets of rules against a viewer. Both functions get all they need as arguments, so no store or
 * hook is set up.
 */
import { isNumberMatchComparison, matchesDisplayRules, type Viewer } from './displayRules';

// The digits must follow a known operator directly. In ">= 5" the space becomes part of the
// operator, so none is found.
test.each<[number, string, boolean]>([
  [5, '>=5', true],
  [5, '>= 5', false],
  [5.5, '>5', true],
  [5, '>5.5', false],
  [5, '5', false],
  [4, '<>5', true],
  [5, '=5', true],
])('%s matches "%s": %s', (value, condition, expected) => {
  expect(isNumberMatchComparison(value, condition)).toBe(expected);
});

const guest: Viewer = { version: '3.2.1', os: 'android', configVersion: 'v2', isSignedIn: false, kycStatus: '' };
const user: Viewer = { ...guest, isSignedIn: true, total: '50.5', kycStatus: 'PASSED', kycLevel: 1 };

// One fitting entry is enough for a version, but a balance must meet each of its conditions.
// "<100.5" fails although 50.5 is less, because a bound can't have decimals. An unknown rule hides
// only where `_validateURs` lists the viewer's `configVersion`, here v2.
test.each<[string, object | null, Viewer, boolean]>([
  ['no rules', null, user, true],
  ['a version', { version: ['<3', '>=3'] }, user, true],
  ['a version that is no list', { version: '>=3' }, user, false],
  ['a system in capitals', { platform: ['iOS', 'ANDROID'] }, user, true],
  ['for signed-out people', { loginStates: [false] }, user, false],
  ['a balance', { balance: ['<100', '>50'] }, user, true],
  ['a balance with decimals', { balance: ['<100.5'] }, user, false],
  ['a balance that is not known yet', { balance: ['<100'] }, { ...user, total: undefined }, false],
  ['a balance of nobody', { balance: ['<100'], baLessThan: 1 }, guest, true],
  ['a balance at its bound', { baLessThan: 50.5 }, user, true],
  ['a level', { kycLevel: ['>=1', '<2'] }, user, true],
  ['a level that is not known', { kycLevel: 2 }, { ...user, kycLevel: undefined }, false],
  ['a status', { kycStatus: ['FAILED', 'PASSED'] }, user, true],
  ['a member without a value', { kycStatus: null }, user, true],
  ['a rule of a later version', { moonPhase: ['full'] }, user, true],
  ['the same with care', { moonPhase: ['full'], _validateURs: ['v2'] }, user, false],
  ['the same with care elsewhere', { moonPhase: ['full'], _validateURs: ['v1'] }, user, true],
])('%s', (_, rules, viewer, expected) => {
  expect(matchesDisplayRules(rules, viewer)).toBe(expected);
});
