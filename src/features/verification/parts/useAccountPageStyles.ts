/*
 * Takes the text colours of the account pages from the current theme, through one `createStyles`
 * that stands outside the hook, so that `useStyle` gets the same function on each render.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    actionBar: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    textContent: { fontSize: 14, lineHeight: 20, color: theme.colorTextAccent },
    form: { marginTop: 24, gap: 20 },
    submit: { marginTop: 24 },
    quiet: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Styles that all pages for signing in share. */
export const useAccountPageStyles = () => useStyle(createStyles);
