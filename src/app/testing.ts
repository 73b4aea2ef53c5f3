import AsyncStorage from '@react-native-async-storage/async-storage';
import { AppState } from '@/core/store/AppState';
import { installTestDependency } from '@/lib/common/testing';
import { getStore } from './store';

/** Starts the app in a test as on a new device: nothing is stored, and every slice is in its first state. */
export async function startAnew(): Promise<void> {
  await AsyncStorage.clear();
  installTestDependency();
  AppState.store = getStore();
}

export const state = () => AppState.getState();
