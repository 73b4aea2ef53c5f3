import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { SignInPromptView } from '../parts/SignInPromptView';

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center', gap: 24 } });

/** Shown in place of a page about the user while nobody is signed in. */
export default function SignInFirstPage() {
  const theme = useTheme();
  return (
    <View style={[styles.page, { backgroundColor: theme.bg }]}>
      <SignInPromptView />
      <LeaveButton />
    </View>
  );
}
