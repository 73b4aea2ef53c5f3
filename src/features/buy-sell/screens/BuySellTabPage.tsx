import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { onSignOut } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import { OutOfSightContext, useRouteParams } from '@/core/navigation/hooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ManualPage } from '@/features/trading';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { BaseView } from '../parts/BaseView';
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
    switch: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    switchText: { fontSize: 15, fontWeight: '700', color: theme.primary },
    body: { paddingHorizontal: 16, paddingTop: 0 },
  });

const { NULL, BASE, PRO } = EBuySellView;
const KEY = LocalStorageKey.SWAP_PAGE_SWATCH_SELECTED_CACHE;

/** View that the latest visit has asked for, until the user changes it. Each further visit can ask for a view again. */
function useView(): [view: EBuySellView, change: (view: EBuySellView) => void] {
  const { viewType, routeId } = useRouteParams<'BUY_SELL'>();
  const [visit, setVisit] = useState<number>();
  const [view, setView] = useState<EBuySellView>(viewType ?? NULL);
  if (visit !== routeId) {
    setVisit(routeId);
    if (viewType) setView(viewType);
  }
  useEffect(() => {
    if (view !== NULL) {
      void LocalStorageManager.set(KEY, view);
      return;
    }
    const show = (stored?: string | null) => setView(stored === PRO ? PRO : BASE);
    const reading = LocalStorageManager.get(KEY).subscribe({ next: show, error: () => show() });
    return () => reading.unsubscribe();
  }, [view]);
  return [view, setView];
}

/**
 * Draws a view from its first visit on, so that what the user has typed is still there when they come back. While it is
 * hidden, it rests.
 */
function KeptView({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const styles = useStyle(createStyles);
  const [wasShown, setShown] = useState(isShown);
  if (isShown && !wasShown) setShown(true);
  if (!wasShown) return null;
  return (
    <OutOfSightContext value={!isShown}>
      <View style={[styles.page, !isShown && styles.hidden]}>{children}</View>
    </OutOfSightContext>
  );
}

function Header({ title, action, onPress }: { title: string; action: string; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.header}>
      <CenterTitleText text={title} />
      <TouchableOpacity testID={buySellIds.switchView} style={styles.switch} onPress={onPress}>
        <Icon name={action === 'Pro' ? 'candles' : 'swap'} size={18} color={theme.primary} />
        <Text style={styles.switchText}>{action}</Text>
      </TouchableOpacity>
    </View>
  );
}

/**
 * Counts the sign-outs, so that the next user doesn't find what the last one has typed. Visitors who sign in keep what
 * they have.
 */
function useSignOuts(): number {
  const [count, setCount] = useState(0);
  useEffect(() => onSignOut(() => setCount((before) => before + 1)), []);
  return count;
}

/** The BUY_SELL tab: buying, selling and converting in one step, and behind "Pro" trading by hand. */
export default function BuySellTabPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const [view, changeView] = useView();
  const { routeId } = useRouteParams<'BUY_SELL'>();
  const visitor = useSignOuts();
  return (
    <View style={styles.page}>
      <KeptView key={`base ${visitor}`} isShown={view === BASE}>
        <View style={[styles.page, { paddingTop: top }]}>
          <Header title={$st('buy_sell_title')} action="Pro" onPress={() => changeView(PRO)} />
          <BaseView />
        </View>
      </KeptView>
      <KeptView key={`pro ${visitor}`} isShown={view === PRO}>
        <FormPage
          bodyStyle={styles.body}
          visit={routeId}
          header={<Header title="Pro" action={$st('buy_sell_simple')} onPress={() => changeView(BASE)} />}
        >
          <ManualPage />
        </FormPage>
      </KeptView>
    </View>
  );
}
