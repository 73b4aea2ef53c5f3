import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, useFormChoice } from '@/features/bots';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { followedSmartTrade } from './followed';
import { SmartTradingLimit } from './SmartTradingLimit';
import { SmartTradingMarket } from './SmartTradingMarket';

const styles = StyleSheet.create({ form: { gap: 20 } });

/**
 * Form for an order that buys and then sells with a profit: either at fixed prices, or at once and when the price
 * turns.
 */
export default function SmartTradeForm({ followOrder, ...host }: BotCreateFormProps) {
  const $st = useStr();
  const [followed] = useState(() => followedSmartTrade(followOrder));
  const [isAtMarket, setAtMarket] = useFormChoice(followed.isAtMarket);
  const Entry = isAtMarket ? SmartTradingMarket : SmartTradingLimit;
  return (
    <View style={styles.form}>
      <SwitchTabBar
        useAnim
        height={46}
        leftTitle={$st('smart_trading_switch_limit')}
        rightTitle={$st('smart_trading_switch_market')}
        value={isAtMarket ? SwitchTabItem.right : SwitchTabItem.left}
        pressToSwitch={false}
        onSelected={(item) => setAtMarket(item === SwitchTabItem.right)}
      />
      {/* A copied order fills only the form that it was made with. */}
      <Entry
        {...host}
        first={isAtMarket === followed.isAtMarket ? followed : undefined}
        onSelectLimit={() => setAtMarket(false)}
      />
    </View>
  );
}
