/*
 * Fills a page with a centred notice and a button for leaving it. Both components build their
 * styles with `createStyles`, so the colours follow the theme, and the notice takes its texts from
 * the translations.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationIds } from '@/core/navigation/testIds';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { LeaveButton } from './buttons/LeaveButton';
import { Circle, Path, Svg } from './icons/svg';
import { CenterTitleText } from './text/CenterTitleText';
import { Text } from './text/Text';

/**
 * The notice and the button are stacked without a gap of their own; the 28 below `tip` is what
 * keeps them apart.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, backgroundColor: theme.bg },
    notice: { alignItems: 'center' },
    title: { marginTop: 20 },
    tip: { marginTop: 8, marginBottom: 28, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

/**
 * The picture is a clock. Its hands run from (36, 20) down to the centre (36, 36) and on to (46,
 * 42). The arc of radius 22 goes anticlockwise from the top to the right, which leaves the upper
 * right quarter open.
 */
function ComingSoonNotice() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.notice} testID={navigationIds.comingSoon}>
      <Svg width={72} height={72} viewBox="0 0 72 72" fill="none">
        <Circle cx={36} cy={36} r={34} fill={theme.primarySub} />
        <Path
          d="M36 20v16l10 6M36 14a22 22 0 1 0 22 22"
          stroke={theme.primary}
          strokeWidth={3}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
      <CenterTitleText text={$st('coming_soon')} style={styles.title} />
      <Text style={styles.tip}>{$st('coming_soon_tip')}</Text>
    </View>
  );
}

/** Notice shown instead of a screen that isn't built yet. */
export function ComingSoon() {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.page}>
      <ComingSoonNotice />
      <LeaveButton />
    </View>
  );
}
