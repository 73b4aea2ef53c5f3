/*
 * Builds a dialog that tells the user something and offers to rate the app, with wording chosen by
 * occasion. The occasion picks the title, the first button's text and the name used in reports.
 * Each button and the cancel handler turn into one of three answers, and the subscriber acts on
 * that answer alone.
 */
import { Image, StyleSheet, View } from 'react-native';
import { useGlobalConfig } from '@/core/config/configFiles';
import { $st } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { fastReport } from '@/core/reports/fastReport';
import { gotoRate } from '@/core/storePage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { AlertDialog } from '@/ui/alerts/AlertDialog';
import { askByAlert } from '@/ui/alerts/showAlert';
import { Text } from '@/ui/text/Text';
import { Dark } from './DarkPage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { alignItems: 'center', gap: 14 },
    text: { alignSelf: 'stretch', fontSize: 14, lineHeight: 21, color: theme.accentSub },
    picture: { width: 120, height: 24 },
  });

function Content({ text }: { text?: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The picture is the icon of the first item in the configuration's share dialog. If any link of
  // that chain is absent, the dialog simply has no picture.
  const picture = useGlobalConfig(({ taxes }) => taxes?.shareModal?.items?.[0]?.icon);
  return (
    <View style={styles.content}>
      {text !== undefined && <Text style={styles.text}>{text}</Text>}
      {picture && <Image source={{ uri: picture }} style={styles.picture} resizeMode="contain" />}
      <Text style={styles.text}>{$st('taxes_modal_review_desc')}</Text>
    </View>
  );
}

/** Occasions for the dialog: its name in the reports, its title, and the text of its first button. */
const OCCASIONS = {
  success: { report: 'success', title: 'sent_successfully', leave: 'button_done' },
  share: { report: 'share', title: 'taxes_share', leave: 'button_not_now' },
  quit: { report: 'quit', title: 'taxes_quit_title', leave: 'taxes_leave' },
  newUser: { report: 'new user', title: 'taxes_new_user_tips', leave: 'button_not_now' },
} as const satisfies Record<string, { report: string; title: MessageKey; leave: MessageKey }>;

/**
 * Tells the user something, and offers to rate the app in the store. `onLeave` is called if they press the first button
 * instead.
 */
export function askForReview(occasion: keyof typeof OCCASIONS, text?: string, onLeave?: () => void): void {
  const { report, title, leave } = OCCASIONS[occasion];
  // Texts here come from the imported `$st`, since this is a plain function and can't call hooks.
  // `Content` is a component, so it takes its own from `useStr`.
  const dialog = (answer: (value: 'leave' | 'review' | 'stay') => void) => (
    <Dark>
      <AlertDialog
        title={$st(title)}
        content={<Content text={text} />}
        onCancel={() => answer('stay')}
        actions={[
          { name: $st(leave), callBack: () => answer('leave') },
          { name: $st('taxes_review'), callBack: () => answer('review') },
        ]}
      />
    </Dark>
  );
  askByAlert('normal', 'stay', dialog).subscribe((answer) => {
    // "stay" matches neither check, so cancelling calls nothing: for "quit", where `onLeave` goes
    // back, the user remains on the page.
    if (answer === 'leave') onLeave?.();
    if (answer !== 'review') return;
    fastReport({ key: 'taxes_share', from_app: report, type: report });
    gotoRate();
  });
}
