import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { catchError, concat, EMPTY, filter, tap } from 'rxjs';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LottieLoadingView } from '@/ui/loading/LottieLoadingView';
import { type BannerFile, fetchBannerFile, readBannerFile } from './banners';
import { HomeBannerSwiper } from './HomeBannerSwiper';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    cover: { ...StyleSheet.absoluteFill, justifyContent: 'center', backgroundColor: theme.c_F2F4F7_26282C },
  });

/** Banner file of the operators: first the copy of the last run, then the current file. */
function useHomeBannerConfig(): BannerFile | undefined {
  const [file, setFile] = useState<BannerFile>();
  useEffect(() => {
    const key = LocalStorageKey.HOME_BANNER_CACHE;
    const stored = LocalStorageManager.getObject(key, undefined, readBannerFile).pipe(
      filter((copy) => copy !== undefined),
    );
    const fresh = fetchBannerFile().pipe(tap((next) => void LocalStorageManager.setObject(key, next)));
    const loading = concat(stored, fresh)
      .pipe(catchError(() => EMPTY))
      .subscribe(setFile);
    return () => loading.unsubscribe();
  }, []);
  return file;
}

/** Banners on the home page of the first edition. They start to turn once the first picture shows. */
export function HomeBanner() {
  const styles = useStyle(createStyles);
  const file = useHomeBannerConfig();
  const isFocused = usePageFocused();
  const [isReady, setReady] = useState(false);
  return (
    <HomeBannerSwiper
      entries={file?.data}
      isVisible={isReady && isFocused}
      turnEvery={file?.delay && file.delay * 1000}
      // A picture that can't be loaded must not hide the others.
      onFirstPicture={() => setReady(true)}
      cover={
        !isReady && (
          <View style={styles.cover}>
            <LottieLoadingView />
          </View>
        )
      }
    />
  );
}
