import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getDisplayName } from '@/core/wallet/chains';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '../buttons/PButton';
import { Icon } from '../icons/Icon';
import { RowJumpView } from '../rows/RowJumpView';
import { Text } from '../text/Text';
import { CoinIcon } from './IconCoinMarket';
import { coinIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { backgroundColor: theme.c_F8F9FB_1B1C1F },
    button: { width: 'auto', paddingHorizontal: 24 },
    notice: { alignItems: 'center', gap: 16, paddingVertical: 24 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accent },
  });

interface Choice {
  coins: readonly DWCoinInfo[];
  /** Called with the coin on its usual network. */
  onChoose: (coin: DWCoinInfo) => void;
}

const choose = ({ coins, onChoose }: Choice) =>
  navigate(MainRouterName.dwCoinSelect, { coinNameList: coins, onResult: onChoose });

/** Row with the coin that a page is about. A press lets the user choose another coin. */
export function CoinRow({ coin, ...choice }: Choice & { coin: DWCoinInfo }) {
  const styles = useStyle(createStyles);
  return (
    <RowJumpView
      icon={<CoinIcon target={coin.coinName} size="small" />}
      text={getDisplayName(coin)}
      rightImg={<Icon name="chevronDown" />}
      style={styles.row}
      testID={coinIds.choose}
      onClick={() => choose(choice)}
    />
  );
}

/**
 * Notice for a page that was opened for a coin that can't be sent here. The page mustn't show another coin instead:
 * sent to its address, the coin would be lost.
 */
export function CoinNotOffered({ name, ...choice }: Choice & { name: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View testID={coinIds.notOffered} style={styles.notice}>
      <Text style={styles.text}>{$st('coin_not_offered', { coin: name })}</Text>
      <PButton
        type="primary"
        text={$st('choose_other_coin')}
        style={styles.button}
        testID={coinIds.choose}
        onPress={() => choose(choice)}
      />
    </View>
  );
}
