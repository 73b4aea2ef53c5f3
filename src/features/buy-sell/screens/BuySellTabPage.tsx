import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ManualPage } from '@/features/trading';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ComingSoon } from '@/ui/ComingSoon';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { EBuySellView } from '../routes';
import { buySellIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    hidden: { display: 'none' },
    header: {
      height: 48,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    toPro: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    toProText: { fontSize: 15, fontWeight: '700', color: theme.primary },
    body: { paddingHorizontal: 16, paddingTop: 0 },
  });

const { BASE, PRO } = EBuySellView;

/** The view that the latest visit asked for, until the user changes it. */
function useView(): [view: EBuySellView, change: (view: EBuySellView) => void] {
  const { viewType = PRO, routeId } = useRouteParams<'BUY_SELL'>();
  const [chosen, choose] = useState<{ visit?: number; view: EBuySellView }>();
  const view = chosen && chosen.visit === routeId ? chosen.view : viewType;
  return [view, (next) => choose({ visit: routeId, view: next })];
}

/** The BUY_SELL tab. Its simple view is still to come, so only those who are sent there see it. */
export default function BuySellTabPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const [view, changeView] = useView();
  const isBase = view === BASE;
  return (
    <View style={styles.page}>
      {/* What was typed there is still there when people come back. */}
      <View style={[styles.page, isBase && styles.hidden]}>
        <FormPage
          bodyStyle={styles.body}
          header={
            <View style={styles.header}>
              <CenterTitleText text="Pro" />
            </View>
          }
        >
          <ManualPage />
        </FormPage>
      </View>
      {isBase && (
        <>
          <View style={[styles.header, { marginTop: top }]}>
            <CenterTitleText text={`${$st('trade_buy')}/${$st('trade_sell')}`} />
            <TouchableOpacity testID={buySellIds.toPro} style={styles.toPro} onPress={() => changeView(PRO)}>
              <Icon name="candles" size={18} color={theme.primary} />
              <Text style={styles.toProText}>Pro</Text>
            </TouchableOpacity>
          </View>
          <ComingSoon />
        </>
      )}
    </View>
  );
}
