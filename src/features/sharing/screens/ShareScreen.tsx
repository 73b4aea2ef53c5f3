/*
 * Opens the sharing page with the data from the route, or around one finished picture. A picture
 * is measured first, and its size travels with the address in a `ReadyPicture`. Until the size is
 * known, a titled page stands in place of the sharing page and shows how the reading goes.
 */
import { Image } from 'react-native';
import { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useAnswer } from '@/lib/common/streamHooks';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import type { ReadyPicture } from '../ShareData';
import SharePage from '../SharePage';

const readPicture = (address: string) =>
  new Observable<ReadyPicture>((subscriber) => {
    const take = (width: number, height: number) => {
      subscriber.next({ address, width, height });
      subscriber.complete();
    };
    // Without the failure handed on, the stream would never end for an address that can't be read.
    Image.getSize(address, take, (failure) => subscriber.error(failure));
  });

/** Page for a finished picture. It can be shared once it has loaded. */
function ReadyPicturePage({ address }: { address: string }) {
  const $st = useStr();
  const { data: picture, ...rest } = useAnswer(address, () => readPicture(address));
  if (picture) return <SharePage data={{ botName: 'zorvik', newProfitItems: [{ title: '', value: '', picture }] }} />;
  return (
    <TitledPage title={$st('order_share_sheet_title')}>
      <Loaded of={rest}>{() => null}</Loaded>
    </TitledPage>
  );
}

/** Page with pictures of data that doesn't change, or with a finished picture. */
export default function ShareScreen() {
  const { data, picture } = useRouteParams<'Share'>();
  // The picture wins if the route has both; an empty address counts as none.
  return picture ? <ReadyPicturePage address={picture} /> : <SharePage data={data} />;
}
