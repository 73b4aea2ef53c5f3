import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import {
  createNavigatorFactory,
  NavigationContainer,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import { render } from '@testing-library/react-native';
import { type ComponentType, Fragment, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { navigationRef } from '@/core/navigation/navigate';
import type { StackRoute } from '@/core/navigation/routes';
import { AppState, type AppStore, type RootState } from '@/core/store/AppState';
import { coreSlices } from '@/core/store/coreSlices';
import { isRecord } from '@/lib/common/isRecord';
import { installTestDependency } from '@/lib/common/testing';
import { AppInTest } from './overlays/testing';

// Silences the warning about pages that get functions as parameters: the app opens its pages that way, and silences the
// warning, too.
const { warn } = console;
console.warn = (...words: unknown[]) => {
  if (!String(words[0]).startsWith('Non-serializable values')) warn(...words);
};

// A test that needs other services installs its own after this call.
installTestDependency();

/** Values that a test sets in each slice. All others are as at the app's start. */
type State = { [Slice in keyof RootState]?: Partial<RootState[Slice]> };

function storeWith(told: State) {
  const known = new Map<string, unknown>(Object.entries(told));
  const state = Object.fromEntries(
    Object.entries(coreSlices).map(([name, { reducer }]) => {
      const initial: unknown = reducer(undefined, { type: 'before anything', data: undefined });
      const slice = known.get(name);
      return [name, isRecord(initial) && isRecord(slice) ? { ...initial, ...slice } : (slice ?? initial)];
    }),
  );
  // Slices of features aren't among `coreSlices`: they hold only what the test sets.
  return legacy_createStore(() => ({ ...told, ...state }));
}

/** Draws a page in an app with the given state in its store. */
function renderInApp(page: ReactNode, state: State) {
  const store = storeWith(state);
  // Code outside components reads the store from here.
  AppState.store = store as unknown as AppStore;
  return render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <AppInTest page={page} />
      </NavigationContainer>
    </Provider>,
  );
}

const Tab = createBottomTabNavigator();

/**
 * Opens a screen with its parameters. Its name is one that visitors may open: on other pages, sheets wait for a
 * sign-in.
 */
export const openPage = (page: ComponentType, params: object = {}, state: State = {}) =>
  renderInApp(
    <Tab.Navigator tabBar={() => null} screenOptions={{ headerShown: false }}>
      <Tab.Screen name="main" component={page} initialParams={params} />
    </Tab.Navigator>,
    state,
  );

/** The app's stack of pages, without animations. */
function StackNavigator({ children }: { children: ReactNode }) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(StackRouter, { children });
  return (
    <NavigationContent>
      {state.routes.map(({ key }) => (
        <Fragment key={key}>{descriptors[key]?.render()}</Fragment>
      ))}
    </NavigationContent>
  );
}
const Stack = createNavigatorFactory(StackNavigator)();

/**
 * For tests of screens that lead to each other. Begins with an empty page; `navigate` then opens the screens by name.
 */
export const openStack = (pages: Partial<Record<StackRoute, ComponentType>>, state: State = {}) =>
  renderInApp(
    <Stack.Navigator>
      <Stack.Screen name="main">{() => null}</Stack.Screen>
      {Object.entries(pages).map(([name, page]) => (
        <Stack.Screen key={name} name={name} component={page} />
      ))}
    </Stack.Navigator>,
    state,
  );
