/*
 * Shows a link on the sign-in or sign-up page that swaps it for the other one. What the current
 * page knows about the user's way on is read from its parameters and passed to the next page.
 */
import { type ParamListBase, useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { MainRouterName } from '@/core/navigation/routes';
import { wayOnOf } from '@/core/navigation/wayOn';
import { PageLink } from '@/features/verification';
import { signInIds } from '../testIds';

/**
 * Keyed by the page on which the link stands, so signIn holds the label and route of the sign-up.
 */
const OTHER_SIDE = {
  signIn: { label: 'sign_up_create_account', route: MainRouterName.SignUp, lastScreen: 'login_switch' },
  signUp: { label: 'sign_in_title', route: MainRouterName.SignIn, lastScreen: 'register_switch' },
} as const;

/** Leads from the sign-in to the sign-up and back, each in the other's place. */
export function SignSwitchButton({ type }: { type: keyof typeof OTHER_SIDE }) {
  // The stack's type is needed for replace, which keeps repeated switching from piling up pages to
  // go back through.
  const navigation = useNavigation<StackNavigationProp<ParamListBase>>();
  const wayOn = wayOnOf(useRouteParams<'SignUp'>());
  const $st = useStr();
  const { label, route, lastScreen } = OTHER_SIDE[type];
  return (
    <PageLink
      text={$st(label)}
      testID={signInIds.other}
      style={{ paddingHorizontal: 16 }}
      textStyle={{ fontSize: 15, lineHeight: 21, fontWeight: 'bold' }}
      onPress={() => navigation.replace(route, { lastScreen, ...wayOn })}
    />
  );
}
