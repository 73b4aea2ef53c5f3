import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotCreateFormProps, useFormChoice } from '@/features/bots';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { followedFields } from './fields';
import { TWAPSideForm } from './TWAPSideForm';

const styles = StyleSheet.create({ form: { gap: 24 } });

/** Form that buys or sells a large amount in equal pieces, so that it doesn't move the price. */
export default function TWAPTrading({ followOrder, ...host }: BotCreateFormProps) {
  const $st = useStr();
  const [followed] = useState(() => followedFields(followOrder));
  const [side, setSide] = useFormChoice(followed.side);
  // Each side keeps its fields while the user looks at the other one.
  const [sides, setSides] = useState(followed.sides);
  return (
    <View style={styles.form}>
      <SwitchTabBar
        useAnim
        height={46}
        leftTitle={$st('twap_side_buy')}
        rightTitle={$st('twap_side_sell')}
        value={side === ExchangeOrderSide.buy ? SwitchTabItem.left : SwitchTabItem.right}
        pressToSwitch={false}
        onSelected={(item) => setSide(item === SwitchTabItem.left ? ExchangeOrderSide.buy : ExchangeOrderSide.sell)}
      />
      <TWAPSideForm
        key={side}
        {...host}
        side={side}
        fields={sides[side]}
        onChange={(change) => setSides({ ...sides, [side]: { ...sides[side], ...change } })}
      />
    </View>
  );
}
