/*
 * Offers the networks of one coin as a row of pills that wraps. getCoinProtocolTypes picks the
 * entries for the coin's name out of all coins, and each entry describes the coin on one network,
 * so a press can hand the parent the complete coin to switch to. The choice lives with the parent:
 * the marked pill follows coin and isOpen.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getCoinProtocolTypes } from '@/core/wallet/chains';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';
import { coinIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    section: { gap: 10 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    pill: {
      minHeight: 40,
      justifyContent: 'center',
      paddingHorizontal: 14,
      borderRadius: 20,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    chosen: { borderColor: theme.colorPrimary, backgroundColor: theme.c_FFF1EA_1 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    chosenName: { color: theme.c_FF7028_1 },
  });

interface Props {
  /** The coin on the chosen network. */
  coin: DWCoinInfo;
  /** Whether the user still has to choose a network. */
  isOpen?: boolean;
  /** All coins, each once for every network that it moves on. */
  coins: readonly DWCoinInfo[];
  /** Called with the same coin on the other network. */
  onChoose: (coin: DWCoinInfo) => void;
}

/** Buttons for the networks on which a coin can be sent. */
export function ChainButtons({ coin, isOpen = false, coins, onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The name finds the networks of the coin; currency, used as the key below, must differ between
  // them.
  const chains = getCoinProtocolTypes(coin.coinName, coins);
  // Without networks the title is left out too. A single network still gets its button.
  if (chains.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text style={styles.title}>{$st('balance_base_in_chain')}</Text>
      <View role="radiogroup" style={styles.row}>
        {chains.map((chain) => {
          // While isOpen is true no pill is marked, not even that of coin, so a preset network
          // doesn't look like the user's own choice. With three networks, all three show unchecked
          // until the parent sets isOpen to false; then the one with coin's currency is marked.
          const isChosen = !isOpen && chain.currency === coin.currency;
          return (
            <TouchableOpacity
              key={chain.currency}
              testID={coinIds.chain(chain.protocol)}
              accessibilityRole="radio"
              aria-checked={isChosen}
              style={[styles.pill, isChosen && styles.chosen]}
              onPress={() => onChoose(chain)}
            >
              <Text style={[styles.name, isChosen && styles.chosenName]}>{chain.protocolDisplay}</Text>
            </TouchableOpacity>
          );
        })}
      </View>
    </View>
  );
}
