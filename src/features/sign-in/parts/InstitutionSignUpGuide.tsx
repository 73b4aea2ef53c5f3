/*
 * Shows numbered steps for an institution's application, with a link to the documents. The steps
 * are plain English sentences in `STEPS`; the component numbers them and puts the given address in
 * place of `{email}`. The link opens a file on the configured host, so its address follows the
 * host in use.
 */
import { StyleSheet, View } from 'react-native';
import { getHostConfig } from '@/core/host/HostConfig';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

/**
 * Appended directly to `configHost`, so the leading slash has to stay.
 */
const BUNDLE = '/statics/common/kyb/Zorvik_US_Institution_Onboarding_Bundle.zip';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { gap: 12 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accent },
    words: { flex: 1 },
    title: { fontWeight: '700' },
    step: { flexDirection: 'row', gap: 8 },
    email: { fontWeight: '700', textDecorationLine: 'underline' },
    download: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 6 },
    link: { fontSize: 14, fontWeight: '500', color: theme.primary },
  });

/**
 * The order counts: the number shown is the position plus one, so the first step gets 1. Each
 * sentence is also the React key of its row and must therefore be unique.
 */
const STEPS = [
  "Register an account with the institution's e-mail address (the “Registered Email”).",
  'Download the institution client onboarding bundle below.',
  'Fill in the Zorvik US institution due-diligence list and prepare the documents that it asks for, as Word or PDF files.',
  "If somebody acts for the institution, also fill in the institution's authorisation letter.",
  'Send the list and the documents from the Registered Email to our compliance team at {email}, with the subject “entity name-account opening”.',
  'Our compliance team works on the application and may ask you for more.',
];

/** Tells how an institution applies for an account. The guide isn't translated, since the documents aren't either. */
export function InstitutionSignUpGuide({ email }: { email: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.page}>
      <Text style={[styles.text, styles.title]}>How to Create an Institution account:</Text>
      {STEPS.map((step, position) => {
        // The step with the address splits into "… compliance team at " and ", with the subject
        // …", and the address goes between them in bold. A step without `{email}` gives only
        // `before`; `after` is undefined and no address is shown. Just the first two pieces are
        // used, so text after a second `{email}` in one step would be lost.
        const [before, after] = step.split('{email}');
        return (
          <View key={step} style={styles.step}>
            <Text style={styles.text}>{position + 1}.</Text>
            <Text style={[styles.text, styles.words]}>
              {before}
              {after !== undefined && <Text style={styles.email}>{email}</Text>}
              {after}
            </Text>
          </View>
        );
      })}
      <Text style={styles.text}>
        You will be told by e-mail when the account is approved. Please send us any change to this information within 7
        days.
      </Text>
      <TouchableOpacity
        accessibilityRole="link"
        style={styles.download}
        onPress={() => openURL(getHostConfig().configHost + BUNDLE)}
      >
        <Icon name="link" size={18} color={theme.primary} />
        <Text style={styles.link}>Download the file attachment</Text>
      </TouchableOpacity>
    </View>
  );
}
