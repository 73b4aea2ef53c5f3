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
function Missing({ answer }: { answer?: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const helpCentre = helpCentreUrl();
  const address = answer || (helpCentre && helpCentre + FORM);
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

/** Most often they were sent on another chain, which has an answer of its own. */
export const MissingCoins = () => <Missing answer={useSupportAnswer('deposit_error_chain')} />;

/** A wire that came without its reference is in no list. */
export const MissingDollars = () => <Missing />;
