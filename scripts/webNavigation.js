/** Stands in for the navigators' headers on web pages: every page of the app has a header of its own. */
export const Header = () => null;
export const HeaderContainer = Header;

/** The parts of `react-native-screens` that navigators use on web pages: views that can be hidden. */
export { default as Screen } from 'react-native-screens/lib/module/components/Screen';
export { default as ScreenContainer } from 'react-native-screens/lib/module/components/ScreenContainer';
