/*
 * Renders a divider and a button for each provider that can be used here, and passes the pressed
 * provider to the parent, which does the actual signing in. Apple's availability is known during
 * the render. Google's depends on the configuration and on an asynchronous check, so its button
 * can join a moment later.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThirdType } from '@/core/account/accountInfo';
import { useAppConfig } from '@/core/config/configFiles';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { GOOGLE_CLIENT_IDS } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isAppleSignInAvailable } from '@/platform/appleSignIn';
import { isGoogleSignInAvailable } from '@/platform/googleSignIn';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Illustration } from '@/ui/icons/Illustration';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';
import { TextDivider } from './TextDivider';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    buttons: { gap: 12 },
    button: {
      height: 48,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 10,
      borderWidth: 1,
      borderRadius: 24,
      borderColor: theme.secondarySub,
    },
    text: { fontSize: 16, fontWeight: '500', color: theme.accent },
  });

/**
 * Translation keys by provider, then by the page on which the buttons stand.
 */
const LABELS = {
  [ThirdType.apple]: { signIn: 'continue_with_apple', signUp: 'apple_sign_up' },
  [ThirdType.google]: { signIn: 'continue_with_google', signUp: 'sign_up_with_google' },
} as const;

/** Whether the user can sign in with Google. The operators can switch that off in the configuration. */
function useGoogleSignInAvailable(): boolean {
  const google = useAppConfig((config) => config.oauth3rd?.google);
  // Only an explicit false switches Google off. If the configuration, the entry for this platform
  // or the field is missing, the comparison is undefined !== false and Google stays on.
  const isOn = google?.[AppConstants.isIos ? 'ios' : 'android']?.enable !== false;
  // Starts as false, so the button is added after a positive answer instead of being shown first
  // and taken away.
  const [isAvailable, setAvailable] = useState(false);
  useEffect(() => {
    // With the switch off the check isn't made; it runs once the switch turns on.
    if (isOn) void isGoogleSignInAvailable(GOOGLE_CLIENT_IDS).then(setAvailable);
  }, [isOn]);
  // The state keeps an earlier true after the switch goes off, so the switch has to be tested here
  // as well.
  return isOn && isAvailable;
}

interface Props {
  type: 'signIn' | 'signUp';
  disabled: boolean;
  onPress: (provider: ThirdType) => void;
}

/** Buttons to sign in with Apple or Google, where the device offers that. */
export function ProviderButtons({ type, disabled, onPress }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const hasGoogle = useGoogleSignInAvailable();
  // Apple comes first when both are there. With Google alone, [false, google] becomes [google].
  const providers = [isAppleSignInAvailable() && ThirdType.apple, hasGoogle && ThirdType.google].filter(
    (p) => p !== false,
  );
  // Leaves out the divider too, which would otherwise announce other ways that don't exist.
  if (providers.length === 0) return null;
  return (
    <View>
      <TextDivider text={$st('sign_in_other_ways')} gap={24} />
      <View style={styles.buttons}>
        {providers.map((provider) => (
          <TouchableOpacity
            key={provider}
            testID={signInIds[provider]}
            accessibilityState={{ disabled }}
            disabled={disabled}
            style={styles.button}
            onPress={() => onPress(provider)}
          >
            <Illustration name={provider} size={20} />
            <Text style={styles.text}>{$st(LABELS[provider][type])}</Text>
          </TouchableOpacity>
        ))}
      </View>
    </View>
  );
}
