import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { AppState } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { Carousel } from '@/ui/tabs/Carousel';
import { homeIds } from '../testIds';
import { type Banner, type BannerEntry, bannerOf } from './banners';
import { bannerTarget } from './bannerTarget';
import { openBanner } from './openBanner';

const MARGIN = 16;
/** Width of a banner's picture, divided by its height. */
const RATIO = 2.7;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    frame: { marginHorizontal: MARGIN, marginTop: 6, borderRadius: 16, overflow: 'hidden' },
    carousel: { flex: 1 },
    fill: { flex: 1, backgroundColor: theme.c_F2F4F7_26282C },
  });

interface ItemProps {
  entry: BannerEntry;
  banner: Banner;
  /** Name of the banner for screen readers. */
  name: string;
  onLoadEnd?: () => void;
}

function HomeBannerItem({ entry, banner, name, onLoadEnd }: ItemProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      testID={homeIds.banner(entry.id)}
      accessibilityLabel={name}
      activeOpacity={1}
      style={styles.fill}
      onPress={() => openBanner(entry, banner, AppState.getState().accountInfo)}
    >
      <Image source={{ uri: banner.image }} resizeMode="cover" style={styles.fill} onLoadEnd={onLoadEnd} />
    </TouchableOpacity>
  );
}

interface Props {
  /** Banners of the operators; undefined until they are known. */
  entries: readonly BannerEntry[] | undefined;
  /** Keeps the room of the banners, so that what stands below doesn't move away from a finger when they come. */
  isLoading?: boolean;
  isVisible: boolean;
  /** Milliseconds from one banner to the next. */
  turnEvery?: number;
  /** Called when the first picture has loaded, or can't be loaded. */
  onFirstPicture?: () => void;
  /** Content that lies over the banners. */
  cover?: ReactNode;
}

/** Turning banners of the operators, without those that aren't meant for this user. */
export function HomeBannerSwiper({ entries, isLoading, isVisible, turnEvery, onFirstPicture, cover }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const matches = useDisplayRulesMatcher();
  const width = usePageWidth();
  const height = (width - 2 * MARGIN) / RATIO;
  if (!entries && isLoading) return <View style={[styles.frame, { height }]} />;
  const shown = (entries ?? []).flatMap((entry) => {
    const banner = matches(entry.displayRules) ? bannerOf(entry, locale) : undefined;
    return banner ? { entry, banner } : [];
  });
  if (shown.length === 0) return null;
  return (
    <View style={[styles.frame, { height }]}>
      <Carousel turns={isVisible} turnEvery={turnEvery} style={styles.carousel}>
        {shown.map(({ entry, banner }, place) => (
          <HomeBannerItem
            key={entry.id}
            entry={entry}
            banner={banner}
            name={[$st('home_banner', { place: place + 1, count: shown.length }), bannerTarget(banner, $st)]
              .filter(Boolean)
              .join(': ')}
            onLoadEnd={place === 0 ? onFirstPicture : undefined}
          />
        ))}
      </Carousel>
      {cover}
    </View>
  );
}
