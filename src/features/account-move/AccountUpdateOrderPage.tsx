import { WebViewPage } from '@/features/web-page';
import { gerAccountUpdateUrl } from './addresses';
import { handleRecreateViewOrder } from './placeAgain';

/** Web page with the bots and orders that an account had before its move, each with a way to set it up again. */
export default function AccountUpdateOrderPage() {
  return <WebViewPage noCache url={gerAccountUpdateUrl(true)} onMessageCallback={handleRecreateViewOrder} />;
}
