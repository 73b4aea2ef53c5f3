import { createStackNavigator, TransitionPresets } from '@react-navigation/stack';
import { MainRouterName, PLAIN_ROUTES, type StackRoute } from '@/core/navigation/routes';
import { ComingSoon } from '@/ui/ComingSoon';
import { loginGuard } from './loginGuard';
import { MainTabNavigator } from './MainTabNavigator';
import { screens } from './screens';

const Stack = createStackNavigator();

const routes: StackRoute[] = [...Object.values(MainRouterName), ...PLAIN_ROUTES];
const registered = routes
  .filter((name) => name !== MainRouterName.main)
  .map((name) => <Stack.Screen key={name} name={name} component={screens[name] ?? ComingSoon} />);

/** Every screen of the app over the tabs. */
export function MainStackNavigator() {
  return (
    <Stack.Navigator
      initialRouteName={MainRouterName.main}
      UNSTABLE_router={loginGuard}
      screenOptions={{ headerShown: false, ...TransitionPresets.SlideFromRightIOS }}
    >
      <Stack.Screen name={MainRouterName.main} component={MainTabNavigator} />
      {registered}
    </Stack.Navigator>
  );
}
