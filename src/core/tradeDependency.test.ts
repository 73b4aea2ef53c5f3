/*
 * Compares the names of the hosts that the installed dependency offers under the two configuration
 * versions.
 */
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { selectHostVersion } from './host/HostConfig';
import { EConfigVersion } from './host/hostTables';
import { installTradeDependency } from './tradeDependency';

test('the first edition has all hosts but the one for shared bots', () => {
  installTradeDependency();
  const hosts = () => Object.keys(getTradeDependencyInstance().getRunTimeHost());
  // The second version has to be selected when the test begins; the last line selects it again,
  // because the choice outlasts the test.
  const ofSecond = hosts();
  selectHostVersion(EConfigVersion.v1);
  expect(hosts()).toEqual(ofSecond.filter((name) => name !== 'shareHost'));
  expect(ofSecond).toContain('shareHost');
  selectHostVersion(EConfigVersion.v2);
});
