import type { StyleProp, ViewStyle } from 'react-native';
import { newVersion } from '@/core/newVersion';
import { useSubject } from '@/lib/common/streamHooks';
import { NewVersionNotice } from '@/ui/lists/NewVersionNotice';
import { LoadingView } from '@/ui/loading/LoadingView';

/** Until `useBotView` has something, which it never will once that is gone from the server. */
export const BotViewLoading = (props: { isVisible?: boolean; style?: StyleProp<ViewStyle> }) =>
  useSubject(newVersion) ? <NewVersionNotice /> : <LoadingView {...props} />;
