/*
 * Offers two ways to export transactions, split at the day on which the account moved. Each row
 * only navigates: the first opens the page for transactions since the move, the second the page
 * for those before it. The page sends no request itself and keeps no state; the pages it leads to
 * do the rest.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TitledPage } from '@/ui/layout/TitledPage';
import { WayRow } from '@/ui/rows/WayRow';
import { Text } from '@/ui/text/Text';
import { exportIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 16, gap: 12 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

/**
 * Page for accounts that moved here. Transactions from before and after the move are in separate files, and the user
 * chooses one.
 */
export default function ExportSelectPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Both rows name this same day, since the move ends one period and begins the other. Without a
  // `migrateTime` the formatter gets time 0 instead of undefined, so the page still renders, but
  // the day it names then means nothing.
  const date = useDateFormatter().year_day(useAccountInfo().migrateTime ?? 0);
  return (
    <TitledPage title={$st('export_title')}>
      <View style={styles.content}>
        <Text style={styles.text}>{$st('taxes_transactions_export_tip')}</Text>
        <WayRow
          isCard
          icon="receipt"
          testID={exportIds.edition('present')}
          title={$st('taxes_post_upgrade_title')}
          text={$st('taxes_post_upgrade_text', { date })}
          onPress={() => navigate(MainRouterName.TransactionExportPage)}
        />
        <WayRow
          isCard
          icon="clock"
          testID={exportIds.edition('earlier')}
          title={$st('taxes_pre_upgrade_title')}
          text={$st('taxes_pre_upgrade_text', { date })}
          onPress={() => navigate(MainRouterName.TransactionPreExportPage)}
        />
      </View>
    </TitledPage>
  );
}
