export { openURL as openBrowserTab } from './openURL';
