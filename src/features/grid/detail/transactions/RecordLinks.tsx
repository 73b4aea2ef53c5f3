import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { RecordLink, useFromCopyTrade } from '@/features/bots';
import { canChange, hasLoan } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';

/** Links to further records of a grid: changes of its coins, and interest. */
export function RecordLinks() {
  const $st = useStr();
  const { bot } = useOrderDetailEnv();
  const { id: orderId, orderType, base, baseDisplay, quote } = bot;
  // Only the grid's owner can read the records behind the links.
  if (useFromCopyTrade()) return null;
  return (
    <>
      {canChange(bot) && (
        <RecordLink
          testID={gridDetailIds.changes}
          title={$st('grid_position_change_record')}
          onPress={() => navigate('GridPositionChangeRecordPage', { orderId, orderType, base, baseDisplay, quote })}
        />
      )}
      {hasLoan(bot) && (
        <RecordLink
          testID={gridDetailIds.interest}
          title={$st('interest_page_title')}
          onPress={() => navigate('gridLoanInterestPage', { orderId })}
        />
      )}
    </>
  );
}
