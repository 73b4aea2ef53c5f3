import { applicationId } from 'expo-application';
import { WebView } from 'react-native-webview';
import { openURL } from './openURL';
import { VIDEO_PLAYER, videoAddress } from './videoAddress';

export interface VideoPlayerProps {
  /** Id of the video at YouTube. */
  id: string;
  width: number;
  height: number;
  onReady: () => void;
  onError: () => void;
  /** Called with the loaded part of the page, from 0 to 1. */
  onProgress: (progress: number) => void;
}

/** A video that plays at once. Links in the player open outside the app. */
export function VideoPlayer({ id, width, height, onReady, onError, onProgress }: VideoPlayerProps) {
  return (
    <WebView
      // The player refuses apps that don't say who they are.
      source={{ uri: videoAddress(id), headers: { Referer: `https://${applicationId}` } }}
      style={{ flex: 0, width, height, backgroundColor: '#000000' }}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => {
        if (isTopFrame === false || url.startsWith(VIDEO_PLAYER) || url === 'about:blank') return true;
        openURL(url);
        return false;
      }}
      onLoadProgress={({ nativeEvent }) => onProgress(nativeEvent.progress)}
      onLoadEnd={onReady}
      onError={onError}
    />
  );
}
