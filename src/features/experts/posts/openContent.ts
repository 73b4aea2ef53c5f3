import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { WireContent, WireIdea, WireSignal } from '@/lib/trade/wireExperts';
import { isSignal } from '../signals/signals';

/** By which the service finds it. */
const contentIdOf = (item: WireContent): string =>
  isSignal(item) ? (item.result as WireSignal).signal_id : (item.result as WireIdea).content_id;

/** Shows a post or a signal whole. */
export const openContent = (item: WireContent): void =>
  navigate(MainRouterName.IdeaDetailPage, { type: item.type, content_id: contentIdOf(item), item });
