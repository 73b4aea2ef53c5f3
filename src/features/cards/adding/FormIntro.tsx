/*
 * Draws the heading above a card form's fields, with the step's number if the form has steps. The
 * box is one accessible element with the role of a heading, so screen readers take number and text
 * together, and isNew goes to the hook that supplies the box's ref.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { noOutline } from '@/ui/layout/noOutline';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 6, ...noOutline },
    step: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: theme.primary },
    text: { fontSize: 15, lineHeight: 21, color: theme.accent },
  });

interface Props {
  /**
   * Left out by a form with a single page, which then gets no line for the step.
   */
  step?: 1 | 2;
  text: string;
  /** The user has just turned to this step. */
  isNew?: boolean;
}

/** Heading that tells what a step of the form is about. */
export function FormIntro({ step, text, isNew = false }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View ref={useReadFirst(isNew)} accessible role="heading" style={styles.box}>
      {step && <Text style={styles.step}>{$st('card_form_step', { step })}</Text>}
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}
