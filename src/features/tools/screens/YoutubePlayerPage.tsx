/*
 * Shows one video, named by the route's id, under a header that carries the route's title. The
 * player reports how far it has loaded, and that number alone decides whether a half-transparent
 * cover with a progress line and a spinner lies over it. Being ready and failing both end the
 * loading in the same way, so the cover never outlasts either. Without an id the page keeps its
 * header and an empty player area.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { VideoPlayer } from '@/platform/videoPlayer';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Spinner } from '@/ui/loading/Spinner';
import { frameSize } from '../frameSize';
import { toolIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.c_FFFFFF_26282C },
    player: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    loading: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      opacity: 0.9,
      backgroundColor: theme.c_FFFFFF_26282C,
    },
    progress: { position: 'absolute', top: 0, left: 0, height: 1, backgroundColor: theme.c_FF7028_2 },
  });

export default function YoutubePlayerPage() {
  const params = useRouteParams<'YoutubePlayer'>();
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const [progress, setProgress] = useState(1);
  // Read from the window on each render, so a turned screen gives the player a new size.
  const size = frameSize(useWindowDimensions(), params);
  const finish = () => setProgress(1);
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={params.title} />
      <View style={styles.player} testID={toolIds.video}>
        {params.id !== undefined && (
          <VideoPlayer {...size} id={params.id} onReady={finish} onError={finish} onProgress={setProgress} />
        )}
        {progress < 1 && (
          <View style={styles.loading}>
            <View style={[styles.progress, { width: `${Math.floor(progress * 100)}%` }]} />
            <Spinner size={30} color={theme.colorWarning} />
          </View>
        )}
      </View>
    </View>
  );
}
