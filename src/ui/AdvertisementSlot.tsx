/*
 * Draws a picture from the app configuration that opens a route when tapped, or draws nothing. The
 * entry found for the place passes through the theme, which picks one of its two pictures, and
 * then through its display rules.
 */
import { Image, type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { advertisementOf } from '@/core/config/advertisements';
import { useAppConfig } from '@/core/config/configFiles';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from './buttons/TouchableOpacity';

/**
 * Default size, which the entry's `imageStyle` can override: a width of 200 there gives 200 by
 * 106.
 */
const styles = StyleSheet.create({ box: { alignItems: 'center' }, picture: { width: 295, height: 106 } });

interface Props {
  /** Name of this place in the configuration. */
  k: string;
  boxStyle?: StyleProp<ViewStyle>;
}

/** A place where the operators can show a picture with a link. Usually it is empty. */
export function AdvertisementSlot({ k, boxStyle }: Props) {
  const { isLight } = useTheme();
  const matches = useDisplayRulesMatcher();
  const shown = advertisementOf(
    useAppConfig(({ advertisements }) => advertisements),
    k,
  );
  // Neither picture stands in for the other: an entry without `imageDark` shows nothing in the
  // dark theme.
  const uri = isLight ? shown?.image : shown?.imageDark;
  // This return must stay below the hooks, which have to run in the same order at each drawing.
  if (!shown || !uri || !matches(shown.displayRules)) return null;
  const route = readAppRoute(shown.route);
  return (
    <View style={[styles.box, boxStyle, shown.boxStyle as ViewStyle]}>
      <TouchableOpacity onPress={() => route && openAppRoute(route)}>
        <Image source={{ uri }} style={[styles.picture, shown.imageStyle as ImageStyle]} />
      </TouchableOpacity>
    </View>
  );
}
