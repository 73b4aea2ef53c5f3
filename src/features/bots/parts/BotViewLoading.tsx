import type { StyleProp, ViewStyle } from 'react-native';
import { newVersion } from '@/core/newVersion';
import { useSubject } from '@/lib/common/streamHooks';
import { NewVersionNotice } from '@/ui/lists/NewVersionNotice';
import { LoadingView } from '@/ui/loading/LoadingView';

/** Stands there until `useBotView` has loaded a view. It never will once a new version of the app has replaced that. */
export const BotViewLoading = (props: { isVisible?: boolean; style?: StyleProp<ViewStyle> }) =>
  useSubject(newVersion) ? <NewVersionNotice /> : <LoadingView {...props} />;
