import { useRouteParams } from '@/core/navigation/hooks';
import { SharePage } from '@/features/sharing';
import type { WireDualOrder } from '@/lib/earn/wireDual';
import type {} from '../routes';
import { useDualPicture } from './useDualPicture';

const Pictures = ({ order }: { order: WireDualOrder }) => <SharePage data={useDualPicture(order)} />;

/** Pictures of an investment to share. Price and time left change while the page is open. */
export default function DualSharePage() {
  const { order } = useRouteParams<'DualShare'>();
  return order ? <Pictures order={order} /> : <SharePage data={undefined} />;
}
