import {
  CardStyleInterpolators,
  createStackNavigator,
  type StackNavigationOptions,
  TransitionPresets,
} from '@react-navigation/stack';
import { MainRouterName, PLAIN_ROUTES, type StackRoute } from '@/core/navigation/routes';
import { isForVisitors, isOfItsOpener } from '@/core/navigation/visitorPages';
import { ComingSoon } from '@/ui/ComingSoon';
import { behindItsOpener, behindSignIn } from './behindSignIn';
import { keptInStack, keptInStackOptions, OVER_PAGE } from './keptPages';
import { loginGuard } from './loginGuard';
import { MainTabNavigator } from './MainTabNavigator';
import { screens } from './screens';

const Stack = createStackNavigator();

/**
 * Fits pages to the window: in a browser they would otherwise be as high as their content, and nothing in them could
 * scroll.
 */
const cardStyle = { flex: 1 };

const overPage: StackNavigationOptions = {
  presentation: 'transparentModal',
  cardStyleInterpolator: CardStyleInterpolators.forFadeFromCenter,
};

const screenOf = (name: StackRoute) => {
  const screen = screens[name] ?? ComingSoon;
  if (isOfItsOpener(name)) return behindItsOpener(screen);
  return isForVisitors(name) ? screen : behindSignIn(screen);
};

const routes: StackRoute[] = [...Object.values(MainRouterName), ...PLAIN_ROUTES];
const registered = routes
  .filter((name) => name !== MainRouterName.main)
  .map((name) => (
    <Stack.Screen
      key={name}
      name={name}
      component={screenOf(name)}
      options={OVER_PAGE.includes(name) ? overPage : undefined}
    />
  ));

/** Stack of all screens that open over the tabs. */
export function MainStackNavigator() {
  return (
    <Stack.Navigator
      initialRouteName={MainRouterName.main}
      UNSTABLE_router={loginGuard}
      {...keptInStack}
      screenOptions={{ headerShown: false, cardStyle, ...TransitionPresets.SlideFromRightIOS, ...keptInStackOptions }}
    >
      <Stack.Screen name={MainRouterName.main} component={MainTabNavigator} />
      {registered}
    </Stack.Navigator>
  );
}
