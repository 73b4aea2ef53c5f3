/*
 * Shows the margin page of a grid that trades with borrowed coins: the transfer panel, with the
 * past margin transfers below it. The page first finds the bot from the route and the live orders,
 * and only then mounts the history, which requests its records by the bot's id and type. A
 * transfer made in the panel reports back to the history through onMoved.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useBot } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TransferItem, useTransferRecords } from '@/features/bots';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { borrows, type MarginGrid } from '../pairGrid';
import { MarginTransferPanel } from './MarginTransferPanel';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginTop: 8, marginHorizontal: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
  });

const keyOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/** Margin of a grid: a form to change it, and its past changes. */
function MarginSettingHistory({ bot }: { bot: MarginGrid }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const records = useTransferRecords({ orderId: bot.id, orderType: bot.orderType }, TransferType.margin);
  // The panel is the list's header, so the forms and the records scroll together. After a
  // transfer, setParams is called on the records that this list shows.
  return (
    <CommonRefreshList
      {...records}
      keyExtractor={keyOf}
      ItemSeparatorComponent={null}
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
  const $st = useStr();
  const { orderId = '', orderInfo } = useRouteParams<'MarginSetting'>();
  // The route may bring no order, only an id. The lookup then uses the gridLoan type.
  const live = useBot({ orderId, orderType: orderInfo?.orderType ?? ExchangeOrderType.gridLoan });
  // The live order wins, and the one from the route fills in while there is none. borrows also
  // narrows the type for MarginSettingHistory; for a grid that doesn't borrow, nothing appears
  // below the title.
  return (
    <TitledPage title={$st('margin_setting_page_title')}>
      <Loaded of={{ ...live, data: live.data?.gridOrder ?? orderInfo }}>
        {(bot) => borrows(bot) && <MarginSettingHistory bot={bot} />}
      </Loaded>
    </TitledPage>
  );
}
