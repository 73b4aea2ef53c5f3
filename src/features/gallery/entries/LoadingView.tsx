/*
 * Shows the loading views, and an overlay that a button puts up for a moment.
 */
import { StyleSheet, View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import { useLoadingOverlay } from '@/ui/loading/LoadingOverlay';
import { LoadingView } from '@/ui/loading/LoadingView';
import { LottieLoadingView } from '@/ui/loading/LottieLoadingView';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });

/**
 * A press shows the overlay, and a timer takes it away after 1200 ms in place of real work.
 * overlay.render() has to stay in the returned tree, since the overlay is drawn through it.
 */
function Overlay() {
  const overlay = useLoadingOverlay();
  const work = () => {
    overlay.show();
    // dismiss is passed as a bare function, so it must work without being called on overlay.
    setTimeout(overlay.dismiss, 1200);
  };
  return (
    <View style={styles.row}>
      <PButton text="Work" onPress={work} />
      {overlay.render()}
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'LoadingView',
  from: '@/ui/loading/LoadingView',
  use: 'In the place of what is still loading. LottieLoadingView for whole pages, useLoadingOverlay to dim the app while a page works, Loop for other looping movements; all in @/ui/loading.',
  states: [
    { title: 'LoadingView', height: 80, render: () => <LoadingView /> },
    { title: 'with a tip', height: 100, render: () => <LoadingView size={30} tipText="Reading your orders" /> },
    { title: 'LottieLoadingView', render: () => <LottieLoadingView /> },
    { title: 'useLoadingOverlay', render: Overlay },
  ],
};
