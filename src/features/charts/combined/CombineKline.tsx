/*
 * Lets the user pick two different coins and hands them over as a base and a quote. The choices
 * live in a list of two places, and each row opens the coin picker for its own place. Nothing is
 * saved or opened here: the pair goes to onSubmit, and the caller decides what follows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type SRSymbol, USDTSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { combinedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { paddingHorizontal: 24, paddingBottom: 32, gap: 12 },
    label: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    coin: {
      height: 54,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.secondarySub,
    },
    name: { flex: 1, fontSize: 15, fontWeight: '500', color: theme.accent },
    none: { color: theme.accentSub },
    submit: { marginTop: 12 },
  });

/**
 * The order matters: index 0 is the coin being priced and index 1 the coin it is counted in,
 * matching the places in the state and the way submit unpacks them.
 */
const PLACES = ['combine_kline_price_of', 'combine_kline_counted_in'] as const;

/** Content of a sheet that chooses a coin, and another coin in which to show its price. */
export function CombineKline({ onSubmit }: { onSubmit: (pair: PairName) => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const [coins, setCoins] = useState<readonly (SRSymbol | undefined)[]>([undefined, undefined]);
  // Leaves out the coins already chosen in either place, so a pair can't consist of one coin
  // twice. With BTC in the first place, the picker for the second offers neither BTC nor USDT.
  const choose = (place: number) =>
    navigate('SRDoubleChooseCoin', {
      except: [...coins.filter((coin) => coin !== undefined), USDTSymbol],
      // Works from the latest state, as the picker answers long after this render. Only the given
      // place changes: [BTC, nothing] with ETH for place 1 becomes [BTC, ETH].
      onChoose: (coin) => setCoins((before) => before.map((each, index) => (index === place ? coin : each))),
    });
  // Until both places are filled, this shows a hint and doesn't call onSubmit, so the first choice
  // is kept.
  const submit = () => {
    const [base, quote] = coins;
    if (base && quote) onSubmit({ base: base.base, quote: quote.base });
    else toast($st('combine_kline_choose_coin_tip'));
  };
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('combine_kline')} />
      {PLACES.map((label, place) => {
        // Undefined until chosen; the row then shows a prompt and no icon.
        const coin = coins[place];
        return (
          <View key={label}>
            <Text style={styles.label}>{$st(label)}</Text>
            <TouchableOpacity testID={combinedIds.coin(place)} style={styles.coin} onPress={() => choose(place)}>
              {coin && <IconCoinMarket target={coin.base} size={24} />}
              <Text style={[styles.name, !coin && styles.none]}>
                {coin?.baseDisplay ?? $st('combine_kline_choose_coin')}
              </Text>
              <Icon name="chevronDown" size={18} color={theme.accentSub} />
            </TouchableOpacity>
          </View>
        );
      })}
      <PButton
        block
        type="primary"
        testID={combinedIds.submit}
        text={$st('generateKLine')}
        style={styles.submit}
        onPress={submit}
      />
    </View>
  );
}
