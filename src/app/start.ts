import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { PageFocusManager } from '@/core/PageFocusManager';
import { USE_BETA } from '@/core/settings';
import { installTradeDependency } from '@/core/tradeDependency';
import { httpClient } from '@/lib/common/httpClient';
import { installFonts } from '@/platform/fonts';
import { AppRoot } from './AppRoot';
import { initSlices } from './initSlices';
import { readInitialRoute } from './navigation/initialRoute';
import { getStore } from './store';

const REQUEST_TIME_OUT = 10_000;

function silenceConsole(): void {
  LogBox.ignoreAllLogs();
  const silent = () => {};
  Object.assign(console, { log: silent, warn: silent, error: silent, info: silent });
}

/** Brings the app up. A step's own work may still run while the next begins; none that fails stops the others. */
export function start(): void {
  if (!USE_BETA) silenceConsole();
  installFonts();
  installTradeDependency();
  httpClient.defaults.timeout = REQUEST_TIME_OUT;
  initSlices(getStore());
  void readInitialRoute().then(() => HostConfigInitManager.share.start());
  PageFocusManager.instance.init();
  registerRootComponent(AppRoot);
}
