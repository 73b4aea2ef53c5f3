/*
 * Lays out the top bar of the home page: a search field that is really a button, a scan button
 * and, outside the first edition, a support button. It does no navigation itself; each press goes
 * to a callback from the page that shows the bar.
 */
import { StyleSheet, View } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { UnseenTitle } from '@/ui/text/UnseenTitle';
import { homeIds } from '../testIds';

/**
 * The right padding is small because the icon buttons bring their own space. A 22 wide icon in a
 * 44 wide button leaves 11 on each side, and 11 + 5 equals the 16 on the left.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 60, paddingLeft: 16, paddingRight: 5, flexDirection: 'row', alignItems: 'center' },
    search: {
      flex: 1,
      height: 36,
      marginRight: 5,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderWidth: 1,
      borderRadius: 18,
      borderColor: theme.primary,
      backgroundColor: theme.bg,
    },
    hint: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    icon: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });

/**
 * All three are required, even `onSupport`, which has no button to call it in the first edition.
 */
interface Props {
  onScan: () => void;
  onSearch: () => void;
  onSupport: () => void;
}

/** Bar at the top of the home page, with search, scanner and support. */
export function HomeNav({ onScan, onSearch, onSupport }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { isV1 } = useUserVersion();
  // The buttons for scanning and support hold just an icon, so their labels are what a screen
  // reader can say. The search field is 36 high, and its `hitSlop` of 5 on each side makes 46 to
  // touch.
  return (
    <View style={styles.row}>
      <UnseenTitle text={$st('tabBar_zorvik')} />
      <TouchableOpacity testID={homeIds.search} hitSlop={5} style={styles.search} onPress={onSearch}>
        <Icon name="search" size={18} color={theme.accentSub} />
        <Text numberOfLines={1} style={styles.hint}>
          {$st('search_coin_kol_placeholder')}
        </Text>
      </TouchableOpacity>
      <TouchableOpacity
        testID={homeIds.scan}
        accessibilityLabel={$st('home_nav_scan')}
        style={styles.icon}
        onPress={onScan}
      >
        <Icon name="scan" size={22} />
      </TouchableOpacity>
      {!isV1 && (
        <TouchableOpacity
          testID={homeIds.support}
          accessibilityLabel={$st('home_entry_support')}
          style={styles.icon}
          onPress={onSupport}
        >
          <Icon name="headset" size={22} />
        </TouchableOpacity>
      )}
    </View>
  );
}
