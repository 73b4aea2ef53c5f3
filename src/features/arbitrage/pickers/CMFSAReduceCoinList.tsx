/*
 * Lists the supported stable coins without balances and hands the pressed one back to the page
 * that asked. Each row calls the function from `useCoinAnswer`, which answers first and then goes
 * back.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CM_FSASupportQuotes } from '@/lib/bot-trading/arbitrage/coinMargined';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Text } from '@/ui/text/Text';
import { StableCoinRow } from './StableCoinRow';
import { useCoinAnswer } from './useCoinAnswer';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ tip: { marginBottom: 12, fontSize: 13, lineHeight: 19, color: theme.accentSub } });

/** Page that chooses the stable coin in which a bot pays out. */
export default function CMFSAReduceCoinList() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The params are registered under the route name `CMFSAReduceChooseCoin`, which differs from the
  // component's name.
  const question = useRouteParams<'CMFSAReduceChooseCoin'>();
  // `isAwaited` comes after the spread, so it holds whatever the params contain: leaving without a
  // press answers with the coin chosen before, if that is a supported one.
  const choose = useCoinAnswer({ ...question, isAwaited: true });
  return (
    <FormPage header={<NavigationHeader title={$st('balance_coin_select_title')} />}>
      <Text style={styles.tip}>{$st('cm_fsa_reduce_choose_coin_tip')}</Text>
      {CM_FSASupportQuotes.map((coin) => (
        <StableCoinRow
          key={coin.spotCoin}
          coin={coin}
          isChosen={coin.spotCoin === question.selectCoin}
          onPress={() => choose(coin)}
        />
      ))}
    </FormPage>
  );
}
