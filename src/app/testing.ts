import AsyncStorage from '@react-native-async-storage/async-storage';
import { AppState } from '@/core/store/AppState';
import { installTestDependency } from '@/lib/common/testing';
import { getStore } from './store';

/** For tests: a first start, with nothing stored and every slice as it begins. */
export async function startAnew(): Promise<void> {
  await AsyncStorage.clear();
  installTestDependency();
  AppState.store = getStore();
}

export const state = () => AppState.getState();
