import { reloadAppAsync } from 'expo';

/** Loads the app's scripts anew, which runs the whole start again. */
export const reloadApp = (): void => {
  void reloadAppAsync();
};
