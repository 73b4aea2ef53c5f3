/*
 * Shows one of two tips, by `hasMoved`: a way to the earlier orders, or the invitation to move.
 * The invitation follows the shared state of the move. Before a move, a press opens the explaining
 * sheet, whose confirmation leads to the web page; during one, the text changes and a press goes
 * to that page directly.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppState } from '@/core/store/AppState';
import { useLatest } from '@/lib/common/streamHooks';
import { CardTip } from '@/ui/rows/CardTip';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { accountUpdateSheet } from './invitation';
import { MigrateReport } from './MigrateReport';
import { isAccountMoving, openAccountUpdate } from './moveAccount';
import { moveIds } from './testIds';

const styles = StyleSheet.create({ tip: { marginHorizontal: 14 } });

/** Tip that starts the account's move or, once it has moved, opens its earlier orders. */
export default function AccountMoveTip({ hasMoved }: { hasMoved: boolean }) {
  const $st = useStr();
  const sheet = useAppSheet();
  const isMoving = useLatest(isAccountMoving, '') === true;
  const openEarlierOrders = () => {
    MigrateReport.accountCheck();
    navigate(MainRouterName.AccountUpdateOrderPage);
  };
  const invite = () => {
    // Read at the press and not during render, so the move gets the setting as it is at that
    // moment.
    const remembers = AppState.getState().accountInfo.isSavedPrevious === true;
    // Opening the page again is harmless for the watching: `moveAccount` starts no second watch
    // while one runs, but sends the request for the move once more when the new page asks for it.
    if (isMoving) {
      openAccountUpdate({ remembers });
      return;
    }
    MigrateReport.accountMigrate();
    accountUpdateSheet(sheet, remembers);
  };
  return (
    <View style={styles.tip}>
      {hasMoved ? (
        <CardTip
          testID={moveIds.earlierOrders}
          text={$st('pre_upgrade_transaction_title')}
          onPress={openEarlierOrders}
        />
      ) : (
        <CardTip
          testID={moveIds.invitation}
          text={$st(isMoving ? 'migrate_under_way' : 'manual_upgrade_sheet_title')}
          onPress={invite}
        />
      )}
    </View>
  );
}
