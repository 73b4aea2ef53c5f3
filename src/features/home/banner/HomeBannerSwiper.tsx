import { Image, StyleSheet, useWindowDimensions } from 'react-native';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { useLocale } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Carousel } from '@/ui/tabs/Carousel';
import { homeIds } from '../testIds';
import { type Banner, type BannerEntry, bannerOf } from './banners';
import { openBanner } from './openBanner';

const MARGIN = 16;
/** Width by height of the pictures. */
const RATIO = 2.7;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    frame: { marginHorizontal: MARGIN, marginTop: 6, borderRadius: 16, overflow: 'hidden' },
    fill: { flex: 1, backgroundColor: theme.c_F2F4F7_26282C },
  });

function HomeBannerItem({ entry, banner }: { entry: BannerEntry; banner: Banner }) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      testID={homeIds.banner(entry.id)}
      activeOpacity={1}
      style={styles.fill}
      onPress={() => openBanner(entry, banner, AppState.getState().accountInfo)}
    >
      <Image source={{ uri: banner.image }} resizeMode="cover" style={styles.fill} />
    </TouchableOpacity>
  );
}

interface Props {
  /** Nothing while they aren't known. */
  entries: readonly BannerEntry[] | undefined;
  isVisible: boolean;
}

/** What the operators want users to see, for whom it is meant. */
export function HomeBannerSwiper({ entries = [], isVisible }: Props) {
  const styles = useStyle(createStyles);
  const locale = useLocale();
  const matches = useDisplayRulesMatcher();
  const { width } = useWindowDimensions();
  const shown = entries.flatMap((entry) => {
    const banner = matches(entry.displayRules) ? bannerOf(entry, locale) : undefined;
    return banner ? { entry, banner } : [];
  });
  if (shown.length === 0) return null;
  return (
    <Carousel turns={isVisible} style={[styles.frame, { height: (width - 2 * MARGIN) / RATIO }]}>
      {shown.map(({ entry, banner }) => (
        <HomeBannerItem key={entry.id} entry={entry} banner={banner} />
      ))}
    </Carousel>
  );
}
