import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { marketIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    pill: { paddingHorizontal: 4, borderRadius: 7, borderBottomLeftRadius: 0, backgroundColor: theme.zorvik },
    text: { fontSize: 9, lineHeight: 13, fontWeight: '500', color: '#FFFFFF' },
  });

/** Badge on the label of a tab whose page has something that the user hasn't seen yet. */
export function TopTabNewBadge() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.pill} testID={marketIds.newBadge}>
      <Text style={styles.text}>{$st('market_page_tab_new_listing_new_tag')}</Text>
    </View>
  );
}
