/*
 * Offers the tool that charts one coin in another, with one button for a new pair and one for the
 * saved pairs. A new pair is chosen in a sheet; submitting it closes the sheet, saves the pair and
 * opens its chart. The page of saved pairs gets the function that opens this sheet, so that it can
 * start a new pair from its empty list.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Icon } from '@/ui/icons/Icon';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { combinedIds } from '../testIds';
import { CombineKline } from './CombineKline';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 16, gap: 20 },
    card: { padding: 20, gap: 10, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    title: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    buttons: { paddingTop: 10 },
    soon: { fontSize: 13, textAlign: 'center', color: theme.accentSub },
  });

/** Tools on the MARKET tab. So far there is one: the chart of one coin in another. */
export default function ToolsPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // The sheet is dismissed before navigating, so that it doesn't stay open over the chart. Saving
  // here, and not on the chart page, means that reopening a pair from the saved list doesn't add
  // it again.
  const show = (pair: PairName) => {
    sheet.dismissAll();
    LocalStorageManager.addCombineKLineHistory(pair);
    navigate(MainRouterName.CombinedMarket, { symbol: pair, from: 'create' });
  };
  // Kept apart from openNew so that the sheet can be opened without reporting a press of this
  // page's button.
  const create = () => sheet.present(StackBottomSheetType.custom, <CombineKline onSubmit={show} />);
  const openMine = () => {
    ReportUtils.reportCombineKlineItemHistoryButtonClick();
    // Passes a function as a route parameter. It is called after the other page has gone back,
    // when this page is in front again to show the sheet.
    navigate(MainRouterName.MyCombineKlinePage, { onCreateKLine: create });
  };
  const openNew = () => {
    ReportUtils.reportCombineKlineItemCreateButtonClick();
    create();
  };
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.card}>
        <Icon name="candles" size={32} color={theme.zorvik} />
        <Text role="heading" style={styles.title}>
          {$st('combine_kline')}
        </Text>
        <Text style={styles.text}>{$st('combine_kline_desc')}</Text>
        <ButtonRow
          style={styles.buttons}
          buttons={[
            { text: $st('my_combine'), type: 'cancelV2', testID: combinedIds.mine, onPress: openMine },
            { text: $st('generate'), type: 'primary', testID: combinedIds.create, onPress: openNew },
          ]}
        />
      </View>
      <Text style={styles.soon}>{$st('more_tools_soon_tips')}</Text>
    </ScrollView>
  );
}
