import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TransferItem, useTransferRecords } from '@/features/bots';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';

const createStyles = (theme: Theme) => StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bgSub } });

const Nothing = () => null;
const keyOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/** The money that was added to a bot or taken out of it since its start. */
export default function InvestmentHistoryPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { orderId = '' } = useRouteParams<'MTGAddAndWithdrawHistory'>();
  const records = useTransferRecords({ orderId, orderType: ExchangeOrderType.martingale }, TransferType.investment);
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st('mtg_add_and_withdraw_navigate_tips_text')} />
      <CommonRefreshList
        {...records}
        keyExtractor={keyOf}
        renderItem={({ item }) => <TransferItem transferRecord={item} />}
        ItemSeparatorComponent={Nothing}
      />
    </View>
  );
}
