import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import type { RootState } from '@/core/store/AppState';
import { AppInTest } from './overlays/testing';

type State = { [Slice in keyof RootState]?: Partial<RootState[Slice]> };

const Tab = createBottomTabNavigator();

/** Opens a screen with its parameters, in an app whose store holds what the screen reads. */
export const openPage = (page: ComponentType, params: object = {}, state: State = {}) =>
  render(
    <Provider store={legacy_createStore(() => state)}>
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
