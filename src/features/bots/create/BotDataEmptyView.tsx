/*
 * Draws a header and an empty-list message whose button opens the wallet page on its 'all' tab. It
 * loads no data; its one side effect is a report sent on mount.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { ReportManager } from '@/core/reports/ReportManager';
import { useTheme } from '@/core/theme/useTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';

const styles = StyleSheet.create({ page: { flex: 1 }, empty: { marginTop: 50 } });

/** Tells users where to find the figures of their bots. */
export default function BotDataEmptyView() {
  const theme = useTheme();
  const $st = useStr();
  // The inset is applied as padding rather than margin, so the page's background also fills the
  // strip behind the status bar.
  const { top } = useSafeAreaInsets();
  useEffect(() => {
    // The empty dependency list sends this once per mount, and void marks that nothing here waits
    // for the promise.
    void ReportManager.report('bot_data_enter');
  }, []);
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: theme.bg }]}>
      <NavigationHeader title={$st('bot_page_v4_data')} />
      <ListEmptyView
        text={$st('bot_page_v4_data_empty')}
        buttonText={$st('bot_page_v4_data_assets')}
        onPress={() => navigate('WalletPage', { tab: 'all' })}
        style={styles.empty}
      />
    </View>
  );
}
