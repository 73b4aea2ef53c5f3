/*
 * Offers ready-made rules under two tabs, by time and by percent, and sends the one that is
 * pressed. The bot's present rule decides the first tab and the option that is marked. The tab is
 * the only state: the list of rules, the text above it and the lookup of a pressed key follow from
 * it. There is no confirm step; a press closes the sheet and hands the call to sendChange, which
 * gets the text for success and for failure.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, sendChange } from '@/features/bots';
import { ruleItemOf, ruleItems, rulesOfItem } from '@/lib/bot-trading/rebalance/ruleItems';
import { SmartRebalanceMode } from '@/lib/trade/wireBotSettings';
import { PButton } from '@/ui/buttons/PButton';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SelectOptionSheet } from '@/ui/sheets/SelectOptionSheet';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import type { Rebalance } from '../rebalanceBot';
import { changeFailureText } from './changeFailureText';

const { periodic, threshold } = SmartRebalanceMode;

/**
 * Views in React Native don't shrink by default. flexShrink lets the sheet give way when its rules
 * need more height than there is, rather than push the close button out of view.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1 },
    modes: { marginHorizontal: 30 },
    text: { marginTop: 16, marginHorizontal: 30, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    foot: { alignItems: 'center', paddingTop: 17, paddingBottom: AppConstants.bottomOffset + 4 },
  });

interface Props {
  bot: Rebalance;
  desk: Desk;
}

/** Sheet with the usual rules. A press on a rule sends it at once. */
export function SRRulesModifySheet({ bot, desk }: Props) {
  const styles = useStyle(createStyles);
  const { $st, api, sheet } = desk;
  // Read from the bot on each render, but the tab below takes only its first value, so a later
  // change of the bot doesn't switch the tab under the user's finger.
  const current = ruleItemOf(bot, $st);
  // Other rules, such as momentum, can only be set outside the app.
  const [mode, setMode] = useState(current.type === periodic ? periodic : threshold);
  const isPeriodic = mode === periodic;
  // Only the rules of the open tab. A key is therefore looked up in the same list that the options
  // were drawn from.
  const items = ruleItems(mode, $st);
  const choose = (key: string) => {
    const item = items.find((each) => each.key === key);
    // Without a matching rule the sheet stays open and nothing is sent.
    if (!item) return;
    // Closed before the call, so the sheet doesn't wait for the answer and the user sees the
    // outcome on the page.
    sheet.dismissAll();
    const change = api.modifySRRules(rulesOfItem(item), bot.orderType, bot.id);
    sendChange(change, 'trade_changed_success', desk, { textOf: changeFailureText });
  };
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits>
        <SheetTitle title={$st('sr_rules_modify_title')} />
        <SwitchTabBar
          useAnim
          height={46}
          borderRadius={12}
          selectBorderRadius={10}
          style={styles.modes}
          leftTitle={$st('sr_rules_modify_by_time')}
          rightTitle={$st('sr_rules_modify_by_percent')}
          value={isPeriodic ? SwitchTabItem.left : SwitchTabItem.right}
          pressToSwitch={false}
          onSelected={(side) => setMode(side === SwitchTabItem.left ? periodic : threshold)}
        />
        <Text style={styles.text}>
          {$st(isPeriodic ? 'sr_rules_modify_by_time_des' : 'sr_rules_modify_by_percent_des')}
        </Text>
        <SelectOptionSheet
          data={items.map(({ name, key }) => ({ title: name, type: key }))}
          defaultType={current.key}
          itemOnPress={({ type }) => choose(type)}
        />
      </SheetScrollView>
      <View style={styles.foot}>
        <PButton type="close" onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}
