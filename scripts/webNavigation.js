/** For web pages, in place of what navigators bring along: every page of the app has a header of its own. */
export const Header = () => null;
export const HeaderContainer = Header;

/** All that they take of `react-native-screens`: views that can be hidden. */
export { default as Screen } from 'react-native-screens/lib/module/components/Screen';
export { default as ScreenContainer } from 'react-native-screens/lib/module/components/ScreenContainer';
