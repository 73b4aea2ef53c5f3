import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { toast } from '@/ui/overlays/toast';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { TradeButton } from '../create/TradeButton';
import { useDesk } from '../hooks/useDesk';
import { AmountEntry, useAmountEntry } from './AmountEntry';
import { moveOnce } from './moveMoney';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { margin: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    tabs: { marginBottom: 16 },
    button: { marginTop: 20 },
  });

interface Props {
  bot: BotOrder;
  coin: string;
  /** Decimals of the amount. */
  places: number;
  /** The most that can be taken out of the bot; absent while that isn't known. */
  spare: string | undefined;
  /** Replaces `moveOnce` for bots that need a check first. */
  move?: typeof moveOnce;
  onMoved?: () => void;
  /** Shows the effect of a change of the margin. The change is negative when money is taken out. */
  children?: (change: SafeDecimal) => ReactNode;
}

function MarginForm({ bot, coin, places, spare, move = moveOnce, onMoved, children, isIn }: Props & { isIn: boolean }) {
  const styles = useStyle(createStyles);
  const desk = useDesk();
  const { $st } = desk;
  const available = useCoinBalance(coin)?.available;
  const entry = useAmountEntry({
    coin,
    places,
    most: isIn ? available : spare,
    tooMuch: isIn ? 'fsa_order_add_position_max' : 'sr_order_reduce_position_max',
  });
  const send = (amount: string) => {
    const transfer = { type: TransferType.margin, direction: isIn ? 'in' : 'out', amount, coin } as const;
    move({ orderId: bot.id, orderType: bot.orderType, transfer }, desk).subscribe(({ state }) => {
      if (state === 'done') toast($st('margin_setting_success'));
      if (state !== 'refused') onMoved?.();
    });
  };
  return (
    <View>
      <AmountEntry {...entry} />
      {children?.(new SafeDecimal(entry.text).mul(isIn ? 1 : -1))}
      <View style={styles.button}>
        <TradeButton
          text={$st(isIn ? 'margin_setting_additional_margin' : 'margin_setting_reduced_margin')}
          isBusy={entry.isWaiting}
          onPress={entry.isWaiting ? undefined : () => entry.take(send)}
        />
      </View>
    </View>
  );
}

/** Puts margin into a running bot, or takes it out again. */
export function MarginForms({ onMoved, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { $st } = useDesk();
  const [tab, setTab] = useState(SwitchTabItem.left);
  // Counts the changes that were made: after each, the form begins anew.
  const [moves, setMoves] = useState(0);
  const isIn = tab === SwitchTabItem.left;
  return (
    <View style={styles.card}>
      <SwitchTabBar
        useAnim
        height={46}
        pressToSwitch={false}
        style={styles.tabs}
        leftTitle={$st('margin_setting_additional_margin')}
        rightTitle={$st('margin_setting_reduced_margin')}
        selectedTitleColor={isIn ? theme.increase : theme.decrease}
        value={tab}
        onSelected={setTab}
      />
      <MarginForm
        {...props}
        key={`${tab} ${moves}`}
        isIn={isIn}
        onMoved={() => {
          setMoves(moves + 1);
          onMoved?.();
        }}
      />
    </View>
  );
}
