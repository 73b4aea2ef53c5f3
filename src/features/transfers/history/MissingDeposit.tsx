import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSupportAnswer } from '@/features/support';
import { openURL } from '@/platform/openURL';
import { Text } from '@/ui/text/Text';

/** Form of the help centre, for missing deposits without a page of their own. */
const FORM = '/hc/en-us/requests/new';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    link: { color: theme.colorPrimary },
  });

/** Link for users whose deposit isn't in the list. */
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

/**
 * Link for missing coins. Most often they were sent on another chain, for which the help centre has a page of its own.
 */
export const MissingCoins = () => <Missing answer={useSupportAnswer('deposit_error_chain')} />;

/** Link for missing dollars: a wire that came without its reference is in no list. */
export const MissingDollars = () => <Missing />;
