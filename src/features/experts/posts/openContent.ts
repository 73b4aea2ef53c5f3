import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { WireContent, WireIdea, WireSignal } from '@/lib/trade/wireExperts';
import { isSignal } from '../signals/signals';

/** Id by which the service finds a post or signal. */
const contentIdOf = (item: WireContent): string =>
  isSignal(item) ? (item.result as WireSignal).signal_id : (item.result as WireIdea).content_id;

/** Opens the page of a post or signal. */
export const openContent = (item: WireContent): void =>
  navigate(MainRouterName.IdeaDetailPage, { type: item.type, content_id: contentIdOf(item), item });
