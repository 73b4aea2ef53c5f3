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

/** The form of a new bot stays: a finger on a slider near the edge would swipe all entries away. */
const unswiped: StackNavigationOptions = { gestureEnabled: false };

function optionsOf(name: StackRoute): StackNavigationOptions | undefined {
  if (name === MainRouterName.CreateBotDetails) return unswiped;
  return OVER_PAGE.includes(name) ? overPage : undefined;
}

const screenOf = (name: StackRoute) => {
  const screen = screens[name] ?? ComingSoon;
  if (isOfItsOpener(name)) return behindItsOpener(screen);
  return isForVisitors(name) ? screen : behindSignIn(screen);
};

const routes: StackRoute[] = [...Object.values(MainRouterName), ...PLAIN_ROUTES];
const registered = routes
  .filter((name) => name !== MainRouterName.main)
  .map((name) => <Stack.Screen key={name} name={name} component={screenOf(name)} options={optionsOf(name)} />);

/** Width of the strip at a page's edge where swiping back begins. */
const SWIPE_EDGE = 20;

/** Stack of all screens that open over the tabs. */
export function MainStackNavigator() {
  return (
    <Stack.Navigator
      initialRouteName={MainRouterName.main}
      UNSTABLE_router={loginGuard}
      {...keptInStack}
      screenOptions={{
        headerShown: false,
        cardStyle,
        ...TransitionPresets.SlideFromRightIOS,
        gestureResponseDistance: SWIPE_EDGE,
        ...keptInStackOptions,
      }}
    >
      <Stack.Screen name={MainRouterName.main} component={MainTabNavigator} />
      {registered}
    </Stack.Navigator>
  );
}
