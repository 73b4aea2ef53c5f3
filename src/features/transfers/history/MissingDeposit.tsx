import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSupportAnswer } from '@/features/support';
import { openURL } from '@/platform/openURL';
import { Text } from '@/ui/text/Text';

/** Where no answer names another place. */
const FORM = '/hc/en-us/requests/new';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    link: { color: theme.colorPrimary },
  });

/** For people whose deposit isn't among the records. */
export function MissingDeposit() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const ownAddress = useSupportAnswer('deposit_error_chain');
  const helpCentre = helpCentreUrl();
  const address = ownAddress || (helpCentre && helpCentre + FORM);
  if (!address) return null;
  return (
    <Text style={styles.text}>
      {$st('dw_not_arrive')}{' '}
      <Text accessibilityRole="link" style={styles.link} onPress={() => openURL(address)}>
        {$st('dw_not_arrive_open_web')}
      </Text>
    </Text>
  );
}
