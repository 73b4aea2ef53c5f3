/*
 * Shows a numbered list of the things that stand in the way of closing the account. The entries
 * come ready-made in the route params: each brings its title, the text of its button and the
 * function to run on a press, so the page makes no decisions of its own.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AccountPage } from '@/features/verification';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    desc: { marginTop: 12, fontSize: 14, lineHeight: 21, color: theme.accentSub },
    rows: { marginTop: 16, gap: 16 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    title: { flex: 1, fontSize: 15, lineHeight: 21, color: theme.colorTextAccent },
  });

/** Lists what keeps the account open, each with a button to clear it. */
export default function CloseAccountCheckAssetPage() {
  // Without the param the list is empty and just the description is shown.
  const { rejectCloseList = [] } = useRouteParams<'CloseAccountCheckAssetPage'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The title serves as the React key, so titles must differ within a list. Numbers come from the
  // position: index 0 is shown as "1.".
  return (
    <AccountPage title={$st('close_account')}>
      <Text style={styles.desc}>{$st('close_account_check_asset_page_desc')}</Text>
      <View style={styles.rows}>
        {rejectCloseList.map(({ title, pressStr, onPress }, index) => (
          <View key={title} testID={securityIds.leftover} style={styles.row}>
            <Text style={styles.title}>{`${index + 1}. ${title}`}</Text>
            <PButton small type="cancelV2" text={pressStr} onPress={onPress} />
          </View>
        ))}
      </View>
    </AccountPage>
  );
}
