/*
 * Offers two forms for one mode, one with a shared step rule and one with its own row for each
 * order. Both sets of values are kept here, so switching tabs, which unmounts a form, loses
 * nothing. A copied bot of this mode supplies the first values and decides which tab opens.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { evenFields, ladderFields } from './fields';
import { followedFields } from './followedFields';
import { MartingaleDIYTrading } from './MartingaleDIYTrading';
import { MartingaleManualTrading } from './MartingaleManualTrading';
import { useFields } from './useFields';

const styles = StyleSheet.create({ form: { gap: 20 } });

/**
 * Positions in the tab bar's `items`, whose order has to match.
 */
const Tab = { manual: 0, custom: 1 } as const;
const { smart_trade } = MartingaleSubType;

/** Forms for a martingale that follows the price before it buys and before it sells. */
export function MartingaleTracking(props: BotCreateFormProps) {
  const $st = useStr();
  // Taken once when the component mounts, so a later change of `followOrder` leaves the forms as
  // the user filled them.
  const [followed] = useState(() => followedFields(props.followOrder, smart_trade, $st));
  const [tab, setTab] = useState<number>(followed?.isLadder ? Tab.custom : Tab.manual);
  // Without a bot to copy, both forms start from the defaults of this mode, which include trailing
  // percentages.
  const [manual, changeManual] = useFields(() => followed?.even ?? evenFields(smart_trade));
  const [ladder, changeLadder] = useFields(() => followed?.ladder ?? ladderFields(smart_trade));
  return (
    <View style={styles.form}>
      <SliderTopBar
        items={[{ text: $st('trade_manual_setting') }, { text: $st('mtg_custom_mode') }]}
        index={tab}
        onSelected={setTab}
      />
      {tab === Tab.manual ? (
        <MartingaleManualTrading {...props} fields={manual} onChange={changeManual} />
      ) : (
        <MartingaleDIYTrading {...props} fields={ladder} onChange={changeLadder} />
      )}
    </View>
  );
}
