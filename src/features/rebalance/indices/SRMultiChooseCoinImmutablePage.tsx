/*
 * Shows the description and the coins of one published portfolio and hands it back when the button
 * is pressed. The portfolio and the callback both come with the navigation, so the page loads
 * nothing and keeps no state. Either may be absent: without a portfolio the coin list is empty and
 * the button only goes back.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { CoinProportionList } from '../coins/CoinProportionList';
import { rebalanceIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { padding: 16, gap: 12 },
    card: { padding: 16, borderRadius: 14, backgroundColor: theme.card },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    foot: { paddingHorizontal: 24, paddingTop: 12 },
  });

/** Page of a published portfolio, with a button that takes it over as a whole. */
export default function SRMultiChooseCoinImmutablePage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { bottom } = useSafeAreaInsets();
  const { item, indexChosen } = useRouteParams<'SRMultiChooseCoinImmutablePage'>();
  // Leaves the page first and reports the choice afterwards. If the callback navigated by itself,
  // the reverse order would let `goBack` undo that step.
  const choose = () => {
    goBack();
    if (item) indexChosen?.(item);
  };
  // The button stands outside the scrolled part, so it stays in view with a long list of coins.
  // Its padding grows with the safe area: an inset of 34 gives 50 below it.
  return (
    <TitledPage title={item?.title}>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.card}>
          <Text style={styles.text}>{item?.description}</Text>
        </View>
        <View style={styles.card}>
          <CoinProportionList portfolio={item?.portfolio ?? []} />
        </View>
      </ScrollView>
      <View style={[styles.foot, { paddingBottom: bottom + 16 }]}>
        <PButton type="primary" block testID={rebalanceIds.takeIndex} text={$st('sr_take_index')} onPress={choose} />
      </View>
    </TitledPage>
  );
}
