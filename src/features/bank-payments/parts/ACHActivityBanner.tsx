/*
 * Reads the announcement for a direction from the global config and draws it as a picture that can
 * be pressed. The hook and the banner are separate: the caller asks the hook first and passes what
 * it finds as data, since the banner can't do without it.
 */
import { Image, StyleSheet } from 'react-native';
import { type GlobalConfig, useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { openWebPage } from '@/core/navigation/openWebPage';
import { isRoute } from '@/core/navigation/routes';
import type { QuotaDirection } from '@/core/wallet/dollarChannels';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';

const styles = StyleSheet.create({ banner: { alignSelf: 'center' }, picture: { width: 339, height: 46 } });

/**
 * Derived from the deposit branch "d" alone, though the hook also returns the activity under "w".
 */
type Wire = NonNullable<NonNullable<NonNullable<GlobalConfig['dw']>['d']>['cir_ach']>['activity'];
export type AchActivity = NonNullable<NonNullable<Wire>['app']>;

/** Announcement of the operators above payments from and to bank accounts. Usually there is none. */
export const useAchActivityConfig = (direction: QuotaDirection): AchActivity | undefined =>
  useGlobalConfig(({ dw }) => (direction === 'withdraw' ? dw?.w : dw?.d)?.cir_ach?.activity?.app);

function open({ app, link, linkType }: AchActivity): void {
  // A known route wins over the link. An unknown one falls through to the link, and with neither a
  // press does nothing.
  if (app && isRoute(app)) navigate(app);
  else if (link && linkType === 'browser') openURL(link);
  else if (link) openWebPage(link);
}

export function ACHActivityBanner({ data }: { data: AchActivity }) {
  const $st = useStr();
  return (
    <TouchableOpacity accessibilityLabel={$st('usd_activity')} style={styles.banner} onPress={() => open(data)}>
      <Image source={{ uri: data.image }} style={styles.picture} />
    </TouchableOpacity>
  );
}
