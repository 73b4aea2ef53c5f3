/*
 * Shows the user's level as an emblem and a text in a profile row, and opens the page of levels on
 * a press. It renders nothing unless the account has both a userId and a membership.
 */
import { knownLevel, MembershipInfo } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { EmblemImage } from '@/features/vip';
import { settingsIds } from '../testIds';
import { ProfileRow } from './ProfileRow';

/** Row with the user's fee level. A press shows all levels. */
export function VipStatusItem() {
  const $st = useStr();
  const { userId, membership } = useAccountInfo();
  if (!userId || !membership) return null;
  const { vipLevel } = membership;
  // Levels whose text differs from their raw name. Any other level falls through the ?? below and
  // shows as it is, such as vip3. Keep ?? there: || would also replace a name that is blank on
  // purpose.
  const names: Partial<Record<string, string>> = {
    [MembershipInfo.vip0]: '',
    [MembershipInfo.mm]: $st('zorvik_vip_mm_title_desc'),
  };
  return (
    <ProfileRow
      title={$st('zorvik_vip_status_title')}
      view={<EmblemImage type={knownLevel(vipLevel)} width={30} height={35} />}
      text={names[vipLevel] ?? vipLevel}
      testID={settingsIds.vip}
      onPress={() => navigate(MainRouterName.VipStatusDetail)}
    />
  );
}
