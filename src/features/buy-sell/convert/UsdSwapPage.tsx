import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { SwapPair } from '@/core/swap/swapPairs';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ConvertForm } from './ConvertTabScreen';

const styles = StyleSheet.create({ body: { flex: 1 } });
const DOLLARS: SwapPair = { from: 'USD' };

/** Converts dollars on a page of its own, for links that name a pair. */
export default function UsdSwapPage() {
  const $st = useStr();
  return (
    <TitledPage title={$st('convert_submit')}>
      <View style={styles.body}>
        <ConvertForm initial={DOLLARS} />
      </View>
    </TitledPage>
  );
}
