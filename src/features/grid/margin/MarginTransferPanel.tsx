import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { AmountEntry, moveOnce, TradeButton, useAmountEntry, useDesk } from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useTicker } from '@/lib/quotation/tickerHooks';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import type { MarginGrid } from '../pairGrid';

const PLACES = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { margin: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    tabs: { marginBottom: 16 },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    button: { marginTop: 20 },
  });

interface FormProps {
  bot: MarginGrid;
  direction: 'in' | 'out';
  onMoved: () => void;
}

/** One of the two ways that margin can go. */
function MarginForm({ bot, direction, onMoved }: FormProps) {
  const styles = useStyle(createStyles);
  const desk = useDesk();
  const { $st } = desk;
  const { id: orderId, orderType, quote } = bot;
  const { lockedMargin, initMargin, earnCoin } = getInnerOrder(bot);
  const coin = earnCoin || quote;
  const available = useCoinBalance(coin)?.available;
  const isIn = direction === 'in';
  // What the grid began with stays in it.
  const spare = SafeDecimal.max(0, new SafeDecimal(lockedMargin).sub(initMargin)).toString();
  const entry = useAmountEntry({
    coin,
    places: PLACES,
    most: isIn ? available : spare,
    tooMuch: isIn ? 'fsa_order_add_position_max' : 'sr_order_reduce_position_max',
  });
  const move = (amount: string) =>
    moveOnce({ orderId, orderType, transfer: { type: TransferType.margin, direction, amount, coin } }, desk).subscribe(
      ({ state }) => {
        if (state === 'done') toast($st('margin_setting_success'));
        if (state !== 'refused') onMoved();
      },
    );
  return (
    <View>
      <AmountEntry {...entry} />
      <View style={styles.button}>
        <TradeButton
          text={$st(isIn ? 'margin_setting_additional_margin' : 'margin_setting_reduced_margin')}
          isBusy={false}
          onPress={() => entry.take(move)}
        />
      </View>
    </View>
  );
}

/** Puts margin into a grid that trades with borrowed coins, or takes it out again. */
export function MarginTransferPanel({ bot, onMoved }: Omit<FormProps, 'direction'>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { $st, $num, locale } = useTranslators();
  const [tab, setTab] = useState(SwitchTabItem.left);
  // A form that has done its work begins anew.
  const [moves, setMoves] = useState(0);
  const { base, quote } = bot;
  const symbol = useSymbol(base, quote);
  const price = useTicker({ base, quote, interval: 1000 })?.latest;
  const { lockedMargin, liquidatedPrice, earnCoin } = getInnerOrder(bot);
  const priceText = (value: number | undefined) =>
    value ? `${groupDigits(NumberUtils.toPriceBySymbol(value, symbol ?? bot), locale)} ${quote}` : UNKNOWN_FIGURE;
  const row = (name: string, value: string) => (
    <LeftRightTextRow leftText={name} rightText={value} leftTextStyle={styles.name} rightTextStyle={styles.value} />
  );
  return (
    <View>
      <View style={styles.card}>
        {row($st('margin_setting_margin'), `${$num(lockedMargin)} ${earnCoin || quote}`)}
        {row($st('margin_setting_liquidation'), priceText(liquidatedPrice))}
        {row($st('margin_setting_price'), priceText(price))}
      </View>
      <View style={styles.card}>
        <SwitchTabBar
          useAnim
          height={46}
          pressToSwitch={false}
          style={styles.tabs}
          leftTitle={$st('margin_setting_additional_margin')}
          rightTitle={$st('margin_setting_reduced_margin')}
          selectedTitleColor={tab === SwitchTabItem.left ? theme.increase : theme.decrease}
          value={tab}
          onSelected={setTab}
        />
        <MarginForm
          key={`${tab} ${moves}`}
          bot={bot}
          direction={tab === SwitchTabItem.left ? 'in' : 'out'}
          onMoved={() => {
            setMoves(moves + 1);
            onMoved();
          }}
        />
      </View>
    </View>
  );
}
