/*
 * Shows what is known of the browser that waits for a sign-in, and lets the user confirm or
 * cancel. The text about the device is split into its parts, and whatever is missing is shown as
 * not told. The sheet signs nobody in itself: it holds only the state of the checkbox and hands it
 * to the caller on confirmation.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { IconCircle } from '@/ui/icons/IconCircle';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { webSignInIds } from './testIds';

/** Name that the website gives a device which it doesn't know. */
const OTHER = 'Other (-)';
/**
 * Only fills in the text of the checkbox. The caller gets a yes or no and not this number, so
 * changing it here changes what the user is promised and nothing else.
 */
const KEPT_DAYS = 14;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexShrink: 1, paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
    question: {
      marginTop: 16,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '700',
      textAlign: 'center',
      color: theme.accent,
    },
    tip: { marginTop: 6, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    card: {
      marginTop: 16,
      paddingHorizontal: 16,
      paddingTop: 8,
      paddingBottom: 14,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    keep: { marginVertical: 18 },
    buttons: { gap: 10 },
  });

interface Props {
  /** Device and browser: "DEVICE/BROWSER". */
  browser: string;
  /**
   * Shown as it comes; if empty, the row says that the place wasn't told.
   */
  ipInfo: string;
  onConfirm: (keep: boolean) => void;
  onCancel: () => void;
}

/**
 * Asks whether to sign in on the website. It names the browser that waits, so that the user sees whether it is their
 * own.
 */
export function QRScanSheetView({ browser, ipInfo, onConfirm, onCancel }: Props) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // Starts unchecked, so staying signed in takes a deliberate tap, and confirming without one
  // passes `false`.
  const [keep, setKeep] = useState(false);
  const unknown = $st('web_sign_in_not_told');
  // "A/B" gives device "A" and browser "B". Without a slash, `program` is undefined and shows as
  // not told; in "A/B/C" the last part is dropped.
  const [device, program] = browser.split('/');
  // Each part is judged on its own, so "Other (-)/B" still names the browser. The match is exact:
  // a name that differs even in a space is shown as it stands.
  const known = (name: string | undefined) => (name && name !== OTHER ? name : unknown);
  // The first entry of each row isn't shown. It serves as the React key and goes into the test id,
  // so it stays the same in all languages, unlike the label.
  const facts = [
    ['device', $st('home_qr_scan_login_content_device'), known(device)],
    ['browser', $st('home_qr_scan_login_content_browser'), known(program)],
    ['place', $st('home_qr_scan_login_content_country'), ipInfo || unknown],
  ] as const;
  // The buttons lie outside the scroll view, so they don't scroll away with the facts when the
  // text is long.
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('home_qr_scan_login_title')} />
      <SheetScrollView fits>
        <IconCircle name="scan" />
        <Text style={styles.question}>{$st('home_qr_scan_login_content')}</Text>
        <Text style={styles.tip}>{$st('home_qr_scan_login_content_tip')}</Text>
        <View style={styles.card}>
          {facts.map(([name, label, value]) => (
            <View key={name} testID={webSignInIds.fact(name)}>
              <LeftRightTextRow leftText={label} rightText={value} />
            </View>
          ))}
        </View>
        <Checkbox
          checked={keep}
          text={$st('qr_scan_login_confirm_state_tip', { days: KEPT_DAYS })}
          testID={webSignInIds.keep}
          style={styles.keep}
          onChange={setKeep}
        />
      </SheetScrollView>
      <View style={styles.buttons}>
        <PButton
          block
          type="primary"
          text={$st('home_qr_scan_login_confirm')}
          testID={webSignInIds.confirm}
          onPress={() => onConfirm(keep)}
        />
        <PButton block text={$st('home_qr_scan_login_cancel')} testID={webSignInIds.cancel} onPress={onCancel} />
      </View>
    </View>
  );
}
