/*
 * Shows a card that opens a sheet with the guide for institutions. The card and the guide both
 * depend on `COMPLIANCE_EMAIL`: without an address there is nowhere to apply, so nothing is
 * rendered.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { COMPLIANCE_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';
import { InstitutionSignUpGuide } from './InstitutionSignUpGuide';

/**
 * Fixed height that is passed to the sheet, whatever the length of the guide.
 */
const HEIGHT = 700;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 64,
      marginTop: 32,
      paddingHorizontal: 16,
      paddingVertical: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    desc: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Tells companies how they get an account: they apply by mail. */
export function InstitutionSignUpEntry() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { open } = useSheetWithUI();
  // Stands after the hooks, since React needs them to run in the same order on each render. Below
  // this line the address is known to be non-empty.
  if (!COMPLIANCE_EMAIL) return null;
  return (
    <TouchableOpacity
      testID={signInIds.institution}
      style={styles.card}
      onPress={() =>
        open({
          title: $st('sign_up_institution_modal_title'),
          getContent: () => <InstitutionSignUpGuide email={COMPLIANCE_EMAIL} />,
          height: HEIGHT,
          // The sheet has nothing to submit, so its OK button only closes it.
          onOk: ({ onClose }) => onClose(),
        })
      }
    >
      <View style={styles.texts}>
        <Text style={styles.title}>{$st('sign_up_institution_title')}</Text>
        <Text style={styles.desc}>{$st('sign_up_institution_desc')}</Text>
      </View>
      <Icon name="chevronRight" size={20} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
