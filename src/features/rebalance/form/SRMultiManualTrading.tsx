/*
 * Joins the coin list, the investment, the rule settings and the start button around one set of
 * params. Coins and amount live in useRebalanceForm and the rule lives here; because the rule is
 * an argument of that hook, a changed rule gives new params, and with them a new request. The coin
 * list and the rule settings both edit the same coins through `setCoins`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { SRChangeCoinsView } from '../coins/SRChangeCoinsView';
import { isRebalance } from '../rebalanceBot';
import { FIRST_RULE, ruleOfBot } from '../rules/rule';
import { SRMultiAdvancedSettingView } from '../rules/SRMultiAdvancedSettingView';
import { Investment } from './Investment';
import { useCreateRebalance } from './useCreateRebalance';
import { useRebalanceForm } from './useRebalanceForm';

const styles = StyleSheet.create({ form: { gap: 18 } });

/** Form for a portfolio whose coins the user chooses. */
export function SRMultiManualTrading(host: BotCreateFormProps) {
  const $st = useStr();
  const order = host.followOrder?.order;
  // Worked out once, when the form mounts: a copied rebalance bot brings its own rule, anything
  // else starts with FIRST_RULE. A later render doesn't overwrite what the user has set.
  const [rule, setRule] = useState(() => (isRebalance(order) ? ruleOfBot(order) : FIRST_RULE));
  const { params, setCoins, setAmount, missing } = useRebalanceForm(
    SmartRebalanceSubType.multi_coins,
    rule,
    host.followOrder,
  );
  const { create, isBusy } = useCreateRebalance(host, params);
  return (
    <View style={styles.form}>
      <SRChangeCoinsView coins={params.coins} onCoinsChanged={setCoins} />
      <Investment params={params} missing={missing} onChange={setAmount} />
      <SRMultiAdvancedSettingView coins={params.coins} onCoinsChanged={setCoins} rule={rule} onRuleChanged={setRule} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
