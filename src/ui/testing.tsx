import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { AppState, type AppStore, type RootState } from '@/core/store/AppState';
import { coreSlices } from '@/core/store/coreSlices';
import { isRecord } from '@/lib/common/isRecord';
import { installTestDependency } from '@/lib/common/testing';
import { AppInTest } from './overlays/testing';

// A test that needs other services installs its own after this.
installTestDependency();

/** Of each slice what a test tells; the rest is as before anything is known. */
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
  return legacy_createStore(() => state);
}

const Tab = createBottomTabNavigator();

/** Opens a screen with its parameters, in an app whose store holds what the screen reads. */
export const openPage = (page: ComponentType, params: object = {}, state: State = {}) => {
  const store = storeWith(state);
  // Figures are written outside of components too.
  AppState.store = store as unknown as AppStore;
  return render(
    <Provider store={store}>
      <AppInTest
        page={
          <NavigationContainer>
            <Tab.Navigator tabBar={() => null} screenOptions={{ headerShown: false }}>
              <Tab.Screen name="Page" component={page} initialParams={params} />
            </Tab.Navigator>
          </NavigationContainer>
        }
      />
    </Provider>,
  );
};
