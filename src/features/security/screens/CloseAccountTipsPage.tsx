/*
 * Lists the consequences of closing an account and has the user confirm before the closing starts.
 * The button at the bottom opens a sheet with two choices; one leaves things as they are, the
 * other closes the sheet and calls start from useCloseAccount. While that hook reports isBusy, the
 * button shows that it is loading.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { AccountPage, SubmitButton } from '@/features/verification';
import { Illustration } from '@/ui/icons/Illustration';
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useCloseAccount } from '../hooks/useCloseAccount';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    picture: { alignItems: 'center', marginTop: 8, marginBottom: 20 },
    tips: { gap: 10 },
    tip: { flexDirection: 'row', gap: 10 },
    dot: { width: 5, height: 5, marginTop: 8, borderRadius: 3, backgroundColor: theme.zorvik },
    text: { flex: 1, fontSize: 14, lineHeight: 21, color: theme.colorTextAccent },
  });

/**
 * Shown in this order, which isn't purely that of the numbers: the tip on posts stands between 8
 * and 9. The keys double as React keys, so none may appear twice.
 */
const TIPS = [
  'close_account_tips1',
  'close_account_tips2',
  'close_account_tips3',
  'close_account_tips4',
  'close_account_tips5',
  'close_account_tips6',
  'close_account_tips7',
  'close_account_tips8',
  'close_account_posts_stay',
  'close_account_tips9',
  'close_account_tips10',
] as const;

/** Tells what closing the account means, and starts it. */
export default function CloseAccountTipsPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const appSheet = useAppSheet();
  const { isBusy, start } = useCloseAccount();

  // Opening the sheet changes nothing about the account yet. Keeping the account merely dismisses
  // the sheet.
  const ask = () =>
    openBaseTextSheet(appSheet, {
      title: $st('close_account_tips_sheet_title'),
      desc: $st('close_account_tips_sheet_desc'),
      height: 337,
      actions: [
        { text: $st('close_account_keep'), action: appSheet.dismissAll },
        {
          text: $st('close_account_start'),
          primary: true,
          // The sheet is dismissed first, so it isn't left over the page, with its button still
          // there to press again, while start is at work.
          action: () => {
            appSheet.dismissAll();
            start();
          },
        },
      ],
    });
  return (
    <AccountPage title={$st('close_account_tips_page_desc')}>
      <View style={styles.picture}>
        <Illustration name="accountClosed" size={136} />
      </View>
      <View role="list" style={styles.tips}>
        {TIPS.map((key) => (
          <View key={key} role="listitem" style={styles.tip}>
            <View style={styles.dot} />
            <Text style={styles.text}>{$st(key)}</Text>
          </View>
        ))}
      </View>
      <SubmitButton
        text={$st('close_account_tips_sure_button_text')}
        testID={securityIds.closeAccount}
        loading={isBusy}
        onPress={ask}
      />
    </AccountPage>
  );
}
