import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TransferItem, useTransferRecords } from '@/features/bots';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { borrows, type MarginGrid } from '../pairGrid';
import { MarginTransferPanel } from './MarginTransferPanel';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    title: { marginTop: 8, marginHorizontal: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
  });

const Nothing = () => null;
const keyOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/** The margin of a grid: what can be changed, and what has been. */
function MarginSettingHistory({ bot }: { bot: MarginGrid }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const records = useTransferRecords({ orderId: bot.id, orderType: bot.orderType }, TransferType.margin);
  return (
    <CommonRefreshList
      {...records}
      keyExtractor={keyOf}
      ItemSeparatorComponent={Nothing}
      ListHeaderComponent={
        <View>
          <MarginTransferPanel bot={bot} onMoved={() => records.setParams({})} />
          <Text style={styles.title}>{$st('transfer_type_margin_record')}</Text>
        </View>
      }
      renderItem={({ item }) => <TransferItem transferRecord={item} />}
    />
  );
}

export default function MarginSettingPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { orderId = '', orderInfo } = useRouteParams<'MarginSetting'>();
  const { data, failure, reload } = useBot({ orderId, orderType: orderInfo?.orderType ?? ExchangeOrderType.gridLoan });
  const bot = data?.gridOrder ?? orderInfo;
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st('margin_setting_page_title')} />
      {bot && borrows(bot) && <MarginSettingHistory bot={bot} />}
      {!bot && (failure ? <ErrorRetryView onRetryPress={reload} /> : <LoadingView />)}
    </View>
  );
}
