/*
 * Lists a bot's investment transfers on a page of their own. The bot's id comes from the route,
 * and the record hook supplies the list with its data and loading state, which are spread straight
 * into it.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { TransferItem, useTransferRecords } from '@/features/bots';
import type { WireTransferRecord } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';

/**
 * Defined outside the component, so the list gets the same function at each render.
 */
const keyOf = ({ transfer_id }: WireTransferRecord) => transfer_id;

/** The money that was added to a bot or taken out of it since its start. */
export default function InvestmentHistoryPage() {
  const $st = useStr();
  const { orderId = '' } = useRouteParams<'MTGAddAndWithdrawHistory'>();
  const records = useTransferRecords({ orderId, orderType: ExchangeOrderType.martingale }, TransferType.investment);
  return (
    <TitledPage title={$st('mtg_add_and_withdraw_navigate_tips_text')}>
      <CommonRefreshList
        {...records}
        keyExtractor={keyOf}
        renderItem={({ item }) => <TransferItem transferRecord={item} />}
        ItemSeparatorComponent={null}
      />
    </TitledPage>
  );
}
