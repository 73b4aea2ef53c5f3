/*
 * Shows the ways to deposit or withdraw dollars, one direction at a time. The selected direction
 * drives the tabs, the list of ways, the report and the history page that opens. Hooks in the
 * sheet supply the ways and the channel status, and `WayList` gets those of the selected
 * direction. Switching from deposits to withdrawals goes through the questionnaire gate first.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type QuotaDirection, useChannelStatus } from '@/core/wallet/dollarChannels';
import { useQuestionnaireGate } from '@/features/identity';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import { fundingIds } from '../testIds';
import { type DepositOptions, useDepositWays, useWithdrawWays } from './useDollarWays';
import { WayList } from './WayList';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { gap: 14 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    text: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    history: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    historyText: { fontSize: 13, lineHeight: 18, color: theme.accent },
  });

/**
 * Looked up by the place that opened the sheet, then by direction: `home` and `withdraw` give
 * `home_dw_withdraw`. `SheetOrigin` is made from these keys, so a new origin needs an entry with
 * both directions.
 */
const REPORTS = {
  account: { deposit: AppReportEventName.account_dw_deposit, withdraw: AppReportEventName.account_dw_withdraw },
  home: { deposit: AppReportEventName.home_dw_deposit, withdraw: AppReportEventName.home_dw_withdraw },
} as const;
export type SheetOrigin = keyof typeof REPORTS;

/** Whether the user has seen that they can withdraw here. */
const withdrawalsSeen = storedChoice({
  key: LocalStorageKey.KEY_DEPOSIT_AND_WITHDRAW_WITHDRAW_NEW,
  // Has to match what `write` stores for true, or the withdraw tab would be marked as new again.
  read: (stored) => stored === '1',
  write: (isSeen) => (isSeen ? '1' : ''),
});

function HistoryView({ onPress }: { onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.head}>
      <Text style={styles.text}>{$st('deposit_sheet_desc')}</Text>
      <TouchableOpacity testID={fundingIds.history} hitSlop={10} style={styles.history} onPress={onPress}>
        <Icon name="clock" size={16} color={theme.accent} />
        <Text style={styles.historyText}>{$st('wallet_nav_title_history')}</Text>
      </TouchableOpacity>
    </View>
  );
}

interface Props extends DepositOptions {
  /** Direction that the sheet shows first. */
  direction: QuotaDirection;
  /** Whether the user can change to the other direction. */
  hasBoth: boolean;
  /**
   * Without an origin, nothing is reported.
   */
  from?: SheetOrigin;
  onClose: () => void;
}

/** Sheet with every way to deposit US dollars and to withdraw them. */
export default function DepositWithdrawSheet({ direction, hasBoth, from, successButton, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // `direction` only sets the start; changing the prop later doesn't move an open sheet.
  const [selected, select] = useState(direction);
  const channels = useChannelStatus();
  // Hooks can't be called conditionally, so both run on each render and a switch merely picks the
  // other list.
  const ways = { deposit: useDepositWays({ successButton }), withdraw: useWithdrawWays() };
  // The tab compares this with `false`, so a value that isn't known yet shows no mark.
  const isSeen = withdrawalsSeen.useChoice();
  const whenAllowed = useQuestionnaireGate();
  // Runs on opening and after each switch, so going from deposits to withdrawals sends two
  // reports. A sheet that opens on withdrawals marks them as seen without a press on the tab.
  useEffect(() => {
    if (from) void ReportManager.report(REPORTS[from][selected]);
    if (selected === 'withdraw') withdrawalsSeen.choose(true);
  }, [from, selected]);
  // Closes the sheet first, so it doesn't stay over the history. Withdrawals name the screen to
  // show, while deposits leave that to the route.
  const openHistory = () => {
    onClose();
    navigate(MainRouterName.dwHistory, selected === 'withdraw' ? { screen: 'withdrawRecord' } : undefined);
  };
  // Without `hasBoth` there are no tabs, so the sheet keeps the direction it opened with.
  return (
    <View style={styles.sheet}>
      {hasBoth && (
        <SwitchTabBar
          useAnim
          height={46}
          pressToSwitch={false}
          leftTitle={$st('balance_deposit_title')}
          rightTitle={$st('balance_withdraw_title')}
          rightNew={isSeen === false}
          value={selected === 'deposit' ? SwitchTabItem.left : SwitchTabItem.right}
          onSelected={(side) => {
            // Going back to deposits needs no gate. Pressing the withdraw tab again does nothing,
            // so the gate isn't asked twice in a row.
            if (side === SwitchTabItem.left) select('deposit');
            // If the user has to answer questions first, these come in a sheet that takes the place of this one.
            else if (selected === 'deposit') whenAllowed(() => select('withdraw'));
          }}
        />
      )}
      <HistoryView onPress={openHistory} />
      <WayList direction={selected} ways={ways[selected]} channels={channels} onClose={onClose} />
    </View>
  );
}
