import { WebViewPage } from '@/features/web-page';
import { gerAccountUpdateUrl } from './addresses';
import { handleRecreateViewOrder } from './placeAgain';

/** What an account had before it moved here, each thing with the way to set it up again. */
export default function AccountUpdateOrderPage() {
  return <WebViewPage noCache url={gerAccountUpdateUrl(true)} onMessageCallback={handleRecreateViewOrder} />;
}
