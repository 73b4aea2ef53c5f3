/*
 * Lists the saved coin pairs, opens the chart of one, and removes pairs from the list. Storage is
 * read once when the page mounts, and from then on the local state is what the page shows, with
 * each removal written back to storage. An empty list offers a button that returns to the previous
 * page and starts a new pair there through a callback from the route.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { combinedIds } from '../testIds';
import { pairName } from './coinName';

/**
 * The two coin icons are 24 wide and overlap by 8, which gives the 40 of their container. The
 * negative zIndex puts the second icon behind the first.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 16, gap: 12 },
    row: { height: 60, flexDirection: 'row', alignItems: 'center', borderRadius: 16, backgroundColor: theme.card },
    main: { flex: 1, height: '100%', paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
    icons: { width: 40, flexDirection: 'row' },
    second: { marginLeft: -8, zIndex: -1 },
    name: { flex: 1, marginLeft: 12, fontSize: 15, fontWeight: '700', color: theme.accent },
    remove: { width: 52, height: '100%', alignItems: 'center', justifyContent: 'center' },
    empty: { paddingTop: 120, paddingHorizontal: 32, gap: 24 },
  });

interface RowProps {
  pair: PairName;
  onRemove: () => void;
}

function Row({ pair, onRemove }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Also part of the test IDs and of the accessibility label, so each row and its remove button
  // can be told apart.
  const name = pairName(pair);
  return (
    <View style={styles.row}>
      <TouchableOpacity
        testID={combinedIds.row(name)}
        style={styles.main}
        onPress={() => navigate(MainRouterName.CombinedMarket, { symbol: pair, from: 'my_history' })}
      >
        <View style={styles.icons}>
          <IconCoinMarket target={pair.base} size={24} />
          <IconCoinMarket target={pair.quote} size={24} style={styles.second} />
        </View>
        <Text style={styles.name}>{name}</Text>
        <Icon name="chevronRight" size={18} color={theme.accentSub} />
      </TouchableOpacity>
      <TouchableOpacity
        testID={combinedIds.remove(name)}
        accessibilityLabel={$st('delete_combine_kline', { pair: name })}
        style={styles.remove}
        onPress={onRemove}
      >
        <Icon name="trash" size={18} color={theme.errorText} />
      </TouchableOpacity>
    </View>
  );
}

/** Page that lists the charts of one coin in another which the user has made on this phone. */
export default function MyCombineKlinePage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const { onCreateKLine } = useRouteParams<'MyCombineKlinePage'>();
  // Undefined until storage has answered. Neither the list nor the empty notice is drawn in that
  // time, so the notice doesn't flash up before saved pairs appear.
  const [pairs, setPairs] = useState<readonly PairName[]>();
  useEffect(() => {
    // Unsubscribing on unmount keeps a late answer from setting the state of a page that is gone.
    const reading = LocalStorageManager.getCombineKLineHistoryList().subscribe(setPairs);
    return () => reading.unsubscribe();
  }, []);
  const remove = ({ base, quote }: PairName) => {
    // A pair stays if either coin differs, so removing BTC/ETH keeps both BTC/SOL and the reverse
    // pair ETH/BTC. Duplicates of the removed pair would go with it.
    const rest = (pairs ?? []).filter((pair) => pair.base !== base || pair.quote !== quote);
    // The state changes first, so the row disappears at once without waiting for storage. The
    // whole remaining list is written, not just the difference.
    setPairs(rest);
    void LocalStorageManager.setCombineKLineHistoryList([...rest]);
    toast($st('delete_combine_kline_success'));
    ReportUtils.reportCombineKlineHistoryDelete(base, quote);
  };
  // Goes back before calling the callback, because the callback presents its sheet for the page
  // underneath. The callback is optional; without it the button just leaves the page.
  const create = () => {
    if (navigation.canGoBack()) navigation.goBack();
    onCreateKLine?.();
  };
  // The two conditions exclude each other, and while the pairs are undefined neither holds, which
  // leaves only the title.
  return (
    <TitledPage title={$st('my_combine')}>
      {pairs?.length === 0 && (
        <View style={styles.empty}>
          <ListEmptyView text={$st('no_combine_kline')} />
          <PButton
            block
            type="primary"
            testID={combinedIds.create}
            text={$st('create_combine_kline')}
            onPress={create}
          />
        </View>
      )}
      {pairs && pairs.length > 0 && (
        <ScrollView contentContainerStyle={styles.list}>
          {pairs.map((pair) => (
            <Row key={`${pair.base}_${pair.quote}`} pair={pair} onRemove={() => remove(pair)} />
          ))}
        </ScrollView>
      )}
    </TitledPage>
  );
}
