import { navigate } from '../navigation/navigate';
import { MainRouterName } from '../navigation/routes';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

type Go = (route: string, params?: object) => void;

export interface GotoOptions {
  /** Method of the navigation object. With "replace", the back button doesn't lead to the present page. */
  method?: string;
  params?: object;
}

function navigatorOf(navigation: object | Go, method: string): Go {
  const member: unknown = Reflect.get(navigation, method);
  return (typeof member === 'function' ? member.bind(navigation) : navigation) as Go;
}

/** Opens the sign-in page if somebody has signed in on this device before, and the sign-up page otherwise. */
export function gotoSignInOrSignUp(navigation: object | Go = navigate as Go, options: GotoOptions = {}): void {
  const { method = 'navigate', params } = options;
  LocalStorageManager.get(LocalStorageKey.ONCE_LOGIN_SUCCESSFULLY).subscribe((once) => {
    navigatorOf(navigation, method)(once ? MainRouterName.SignIn : MainRouterName.SignUp, params);
  });
}

export const GotoSignPage = (navigation: { navigate: Go }, params?: object): void =>
  navigation.navigate(MainRouterName.SignIn, params);
