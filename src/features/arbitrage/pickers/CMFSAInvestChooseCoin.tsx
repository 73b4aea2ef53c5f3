/*
 * Shows one row for each supported stable coin with the user's available balance, and hands the
 * pressed coin back to the page that asked. The route params bring the callback, the coin chosen
 * before and `isAction`, which changes the title, adds a tip and makes an answer obligatory. A
 * press runs through `CoinWithBalance`, which turns down empty balances, and then through
 * `useCoinAnswer`, which calls the callback at most once and closes the page.
 */
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type ArbitrageCoin, CM_FSASupportQuotes } from '@/lib/bot-trading/arbitrage/coinMargined';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { StableCoinRow } from './StableCoinRow';
import { useCoinAnswer } from './useCoinAnswer';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { marginBottom: 12, fontSize: 13, lineHeight: 19, color: theme.accentSub },
    titles: { paddingRight: 30, flexDirection: 'row', justifyContent: 'space-between' },
    title: { fontSize: 12, color: theme.accentSub },
  });

interface RowProps {
  coin: ArbitrageCoin;
  isChosen: boolean;
  onChoose: (coin: ArbitrageCoin) => void;
}

/**
 * A component of its own for each coin, so that the balance hook is called once per row and not
 * inside the page's `map`.
 */
function CoinWithBalance({ coin, isChosen, onChoose }: RowProps) {
  const $st = useStr();
  const available = useCoinBalance(coin.spotCoin)?.available;
  // A balance that isn't known yet doesn't count as empty: `undefined` leaves the row bright and
  // open to a choice, while 0 makes it faint, and a press then shows a toast and keeps the page
  // open.
  const isEmpty = available !== undefined && new SafeDecimal(available).lte(0);
  return (
    <StableCoinRow
      coin={coin}
      isChosen={isChosen}
      available={amountText(available, coin.spotCoin, { unit: false })}
      isFaint={isEmpty}
      onPress={() => (isEmpty ? toast($st('trade_error_balance_below_least')) : onChoose(coin))}
    />
  );
}

/** Page that chooses the stable coin for an investment, with the user's balance of each. */
export default function CMFSAInvestChooseCoin() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { onChoose, selectCoin, isAction } = useRouteParams<'CMFSAInvestChooseCoin'>();
  // With `isAction` set, leaving by the back button hands back the supported coin whose `spotCoin`
  // equals `selectCoin`. If none matches, the callback isn't called.
  const choose = useCoinAnswer({ onChoose, selectCoin, isAwaited: isAction });
  const title = $st(isAction ? 'balance_coin_select_title' : 'cm_fsa_choose_invest_coin_title');
  return (
    <FormPage header={<NavigationHeader title={title} />}>
      {isAction && <Text style={styles.tip}>{$st('cm_fsa_add_position_choose_coin_tip')}</Text>}
      <View style={styles.titles}>
        <Text style={styles.title}>{$st('deposit_order_coin_title')}</Text>
        <Text style={styles.title}>{$st('trade_available_balance')}</Text>
      </View>
      {CM_FSASupportQuotes.map((coin) => (
        <CoinWithBalance key={coin.spotCoin} coin={coin} isChosen={coin.spotCoin === selectCoin} onChoose={choose} />
      ))}
    </FormPage>
  );
}
