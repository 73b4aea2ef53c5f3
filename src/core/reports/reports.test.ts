/*
 * Runs the reporting code against a record of the vendors' calls and checks who got what. The
 * tests share one `ReportManager`, so a profile set in one test is still there in the next. The
 * first test needs nobody signed in and therefore has to stay ahead of those that set a profile.
 */
import { settled } from '@/lib/common/testing';
import { reportRecord } from '@/platform/reportRecord';
import { putLongString, report } from './analytics';
import { DATA_REPORT_CHANNEL, ReportManager } from './ReportManager';
import { balanceLevelOf, ReportUtils } from './ReportUtils';

const { enumMixpanel, enumFirebase } = DATA_REPORT_CHANNEL;
const ann = { userId: 'ann', accounts: [] };

/** Calls that the reporting services got since the last call of this function. */
function calls(): string[] {
  const made = reportRecord.list().map(({ vendor, call, values }) => {
    const [name] = values;
    // A call whose first value isn't text, such as `setPeople` with an object, is listed by vendor
    // and name alone.
    return typeof name === 'string' ? `${vendor} ${call} ${name}` : `${vendor} ${call}`;
  });
  reportRecord.clear();
  // Sorted, so that the expectations don't depend on which service is reached first.
  return made.sort();
}

beforeEach(async () => {
  await ReportManager.init();
  reportRecord.clear();
});

it('sends events of people who are not signed in to Mixpanel alone, and to named services with Firebase', async () => {
  await ReportManager.report('look');
  expect(calls()).toEqual(['Mixpanel track look']);
  await ReportManager.report('look', [enumMixpanel]);
  expect(calls()).toEqual(['Firebase logEvent look', 'Mixpanel track look']);
  await ReportManager.report('look', {}, [enumFirebase]);
  expect(calls()).toEqual(['Firebase logEvent look']);
});

it('sets the profile once for each user, and sends it again only when something in it is new', async () => {
  await ReportManager.setProfile('en', ann);
  await ReportManager.setProfile('en', ann);
  await settled();
  // One call for each of the three services; a repeated second `setProfile` would make it six.
  expect(calls().filter((call) => call.endsWith('app_user_startup'))).toHaveLength(3);
  // A copy with the same content sends nothing, so the comparison can't rest on the object's
  // identity.
  await ReportManager.updateProfile('en', { ...ann });
  expect(calls()).toEqual([]);
  await ReportManager.updateProfile('en', { ...ann, nickname: 'Ann' });
  expect(calls()).toContain('Mixpanel setPeople');
});

it('adds who and where to every event', async () => {
  await ReportManager.setProfile('en', ann);
  // Lets the event that `setProfile` sends unawaited arrive before the record is cleared;
  // otherwise it could come first in the list below.
  await settled();
  reportRecord.clear();
  ReportUtils.reportEvent('buy', { coin: 'BTC' });
  await settled();
  const [event] = reportRecord.list();
  expect(event?.values).toEqual([
    'buy',
    expect.objectContaining({ coin: 'BTC', userId: 'ann', app_id: expect.any(String) }),
  ]);
});

it('forgets a profile that was still being put together at the sign-out', async () => {
  // Deliberately not awaited, so that the reset begins while the profile is still in progress.
  const setting = ReportManager.setProfile('en', ann);
  await ReportManager.reset();
  await setting;
  expect(calls()).not.toContain('Mixpanel setPeople');
});

it.each([
  [0, 0.03],
  [10, 0.03],
  [10.01, 0.3],
  [50_000, 300],
  [50_000.01, 1500],
  [-1, 1500],
  [Number.NaN, 1500],
])('counts %d dollars as level %d', (total, level) => expect(balanceLevelOf(total)).toBe(level));

it('keeps to the lengths that Firebase takes', () => {
  // 205 characters make pieces of 100, 100 and 5.
  const text = 'abcde'.repeat(41);
  const params: Record<string, unknown> = {};
  putLongString(params, 'link', text);
  expect(params).toEqual({ link0: text.slice(0, 100), link: text.slice(100, 200), link2: text.slice(200) });
  report('a'.repeat(40));
  // An overlong name throws only while `AppConstants.useBetaApi` is on; otherwise the event is
  // silently dropped.
  expect(() => report('a'.repeat(41))).toThrow('max length is 40');
});
