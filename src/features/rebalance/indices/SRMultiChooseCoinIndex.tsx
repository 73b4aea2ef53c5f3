/*
 * Loads the published portfolios in a chosen order and lists them below a button that opens a
 * sheet with the other orders. The order is local state and an argument of the loading hook, so
 * choosing another one in the sheet asks for the list anew. What comes back passes through
 * listedIndices together with the user's version before it is shown. A pressed item goes to the
 * parent through `onItemPress`; no choice is stored here.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SRMIndexFilterType, useSRMultiAdviceGroupIndexs } from '@/lib/bot-trading/rebalance/SRChooseCoinTools';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { SingleChooseSheet } from '@/ui/sheets/SingleChooseSheet';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';
import { listedIndices } from './listedIndices';
import { SRMultiChooseCoinIndexCellItem } from './SRMultiChooseCoinIndexCellItem';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { paddingBottom: 16 },
    order: {
      alignSelf: 'flex-start',
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 16,
    },
    orderText: { fontSize: 13, color: theme.accentSub },
    empty: { marginTop: 60 },
  });

/**
 * Because the record is keyed by the filter type, an order added there doesn't compile until it
 * has a text here. The same keys name the button and the rows of the sheet.
 */
const ORDERS: Readonly<Record<SRMIndexFilterType, MessageKey>> = {
  trending: 'SRM_index_filter_trending',
  profit: 'SRM_index_filter_profit',
  publishedTime: 'SRM_index_filter_publisher',
};

/** List of the published portfolios. */
export function SRMultiChooseCoinIndex({ onItemPress }: { onItemPress: (item: WireRebalanceIndex) => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  const { isV1 } = useUserVersion();
  const [order, setOrder] = useState<SRMIndexFilterType>(SRMIndexFilterType.trending);
  const published = useSRMultiAdviceGroupIndexs(useTradeAPI(), order);
  // Data that hasn't arrived stays undefined instead of turning into an empty list, so that
  // loading and having no portfolios can be told apart.
  const indices = published.data && listedIndices(published.data, isV1);
  // The rows follow the values of SRMIndexFilterType, so an order added there appears in the sheet
  // by itself. The current order is read at the press and marks the row chosen so far. Choosing
  // only sets the state; closing is a separate callback, which dismisses all sheets.
  const chooseOrder = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SingleChooseSheet
        title={$st('SRM_index_filter_title')}
        data={Object.values(SRMIndexFilterType).map((type) => ({ type, title: $st(ORDERS[type]) }))}
        defaultType={order}
        onChanged={({ type }) => setOrder(type)}
        onClose={sheet.dismissAll}
      />,
      [420],
    );
  // The other fields of the loading result are passed on as they are and only its data is
  // replaced, so the items drawn below are the ones from listedIndices. The button for the order
  // belongs to the loaded content and is drawn along with the items.
  return (
    <Loaded of={{ ...published, data: indices }} empty={$st('sr_no_index')}>
      {(items) => (
        <ScrollView contentContainerStyle={styles.list}>
          <TouchableOpacity testID={rebalanceIds.indexOrder} style={styles.order} onPress={chooseOrder}>
            <Text style={styles.orderText}>{$st(ORDERS[order])}</Text>
            <Icon name="chevronDown" size={14} color={theme.accentSub} />
          </TouchableOpacity>
          {items.map((item) => (
            <SRMultiChooseCoinIndexCellItem key={item.index_id} item={item} onItemPress={onItemPress} />
          ))}
        </ScrollView>
      )}
    </Loaded>
  );
}
