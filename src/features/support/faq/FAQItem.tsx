/*
 * Turns one question into a menu row and picks at the press how its answer opens: a page of inner
 * questions, a sheet that asks before leaving the app, or a route handed to `openAppRoute`. What
 * the question holds counts first, its `openType` second.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { MenuRow } from '@/ui/rows/MenuRow';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { supportIds } from '../testIds';
import type { Question } from './questions';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accent } });

/** Row of a question. A press opens its answer. */
export function FAQItem({ question, color }: { question: Question; color?: string }) {
  const { title, openType, answer = '', desc = '', subQuestions = [] } = question;
  const $st = useStr();
  const styles = useStyle(createStyles);
  const { open } = useSheetWithUI();
  const askToLeave = () =>
    open({
      title,
      getContent: () => <Text style={styles.text}>{desc}</Text>,
      onCancel: ({ onClose }) => onClose(),
      okText: $st('support_open_link'),
      onOk: ({ onClose }) => {
        onClose();
        openURL(answer);
      },
    });
  const show = () => {
    // Inner questions win over `answer`, whatever `openType` says: a `webview` question that has
    // both opens the details page. Next, an empty `answer` ends the press. A question of type
    // `subQuestions` with an answer but no inner questions does nothing either, as that type is no
    // route.
    if (subQuestions.length > 0) navigate(MainRouterName.FAQDetailsPage, { routerName: title, subQuestions });
    else if (!answer) return;
    else if (openType === 'outsideLink') askToLeave();
    else if (openType !== 'subQuestions') openAppRoute({ name: answer, type: openType });
  };
  return <MenuRow title={title} itemBgColor={color} testID={supportIds.question(title)} onPress={show} />;
}
