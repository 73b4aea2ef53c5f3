import type { StyleProp, ViewStyle } from 'react-native';
import { newVersion } from '@/core/newVersion';
import { useSubject } from '@/lib/common/streamHooks';
import { NewVersionNotice } from '@/ui/lists/NewVersionNotice';
import { LoadingView } from '@/ui/loading/LoadingView';

/**
 * Stands in place of a bot's view until `useBotView` has loaded it. When a new version of the app has replaced the
 * files, the view can't load anymore, and a notice says so.
 */
export const BotViewLoading = (props: { isVisible?: boolean; style?: StyleProp<ViewStyle> }) =>
  useSubject(newVersion) ? <NewVersionNotice /> : <LoadingView {...props} />;
