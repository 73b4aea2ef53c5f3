/*
 * Lays out what the pages of the start signals have in common: a title, an explanation, room for
 * content of their own and a save button. It keeps no state and doesn't close itself, so the page
 * that uses it hands over the choice and goes back.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 24, paddingTop: 16 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    button: { width: 227, alignSelf: 'center' },
  });

interface Props {
  title: string;
  desc: string;
  /**
   * Left out where a signal has nothing to show or set, as with an immediate start.
   */
  children?: ReactNode;
  /**
   * The button isn't disabled for wrong input, so the handler has to check it, as the page for a
   * delay does.
   */
  onConfirm: () => void;
}

/** Explains a start signal, and lets the user choose it. */
export function SignalPage({ title, desc, children, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <FormPage header={<NavigationHeader title={title} />} bodyStyle={styles.body}>
      <Text style={styles.text}>{desc}</Text>
      {children}
      <PButton
        type="primary"
        testID={martingaleIds.save}
        text={$st('button_save')}
        style={styles.button}
        onPress={onConfirm}
      />
    </FormPage>
  );
}
